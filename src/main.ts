import { startApp } from './start'

// In a frame, a foreign page could steer the app unseen, with the user's login.
if (window === top) void startApp()
