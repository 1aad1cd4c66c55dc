// The program knows this routine, but it was compiled without room for a jump.
extern "C" const char* zlibVersion() { return "patched"; }
