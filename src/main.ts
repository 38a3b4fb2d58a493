import { startApp } from './start'

// Do not start in a frame: another site could make the user click in the app without seeing it (clickjacking).
if (window === top) void startApp()
