#ifdef __SANITIZE_ADDRESS__
// Keeps the GPU driver's libraries loaded, so that their leaks can be told from ours.
extern "C" int dlclose(void*) { return 0; }

// The leak checker crashes on a thread-local block that starts 16 bytes into a page, which the default red zones of 16
// bytes make likely.
extern "C" const char* __asan_default_options() { return "redzone=32"; }

extern "C" const char* __lsan_default_suppressions() {
	return "leak:swrast_dri\n"
		   "leak:libgallium\n"
		   "leak:libEGL\n"
		   "leak:libLLVM\n"
		   "leak:libdbus-1\n"; // SDL opens it with the window and never shuts it down
}
#endif
