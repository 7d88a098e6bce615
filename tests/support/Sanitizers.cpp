// Keeps the GPU driver's libraries loaded under the address sanitizer, so that their leaks can be told from ours.
#ifdef __SANITIZE_ADDRESS__
extern "C" int dlclose(void*) { return 0; }

extern "C" const char* __lsan_default_suppressions() {
	return "leak:swrast_dri\n"
		   "leak:libgallium\n"
		   "leak:libEGL\n"
		   "leak:libLLVM\n"
		   "leak:libdbus-1\n"; // SDL opens it with the window and never shuts it down
}
#endif
