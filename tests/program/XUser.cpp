#include "program/XUser.h"

#include <span>
#include <stdexcept>
#include <string_view>
#include <utility>

// Last, because Xlib defines macros with common names.
#include <X11/Xutil.h>
#include <X11/extensions/XTest.h>

namespace {
// All zero for a window that is gone.
XWindowAttributes AttributesOf(Display* display, Window window) {
	XWindowAttributes attributes{};
	XGetWindowAttributes(display, window, &attributes);
	return attributes;
}

std::string TitleOf(Display* display, Window window) {
	XTextProperty property{};
	if (!XGetWMName(display, window, &property) || !property.value) return {};
	std::string title(reinterpret_cast<const char*>(property.value), property.nitems);
	XFree(property.value);
	return title;
}
} // namespace

XUser::XUser(const std::string& display, std::string windowTitle)
	: display_(display.empty() ? nullptr : XOpenDisplay(display.c_str())), windowTitle_(std::move(windowTitle)) {
	if (!display_) throw std::runtime_error("can't open the X display \"" + display + "\"");
	// A window may vanish between two requests, and the default handler would exit.
	XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
}

XUser::~XUser() { XCloseDisplay(display_); }

Window XUser::FindWindow() const {
	Window root = 0, parent = 0, found = 0;
	Window* children = nullptr;
	unsigned count = 0;
	XQueryTree(display_, DefaultRootWindow(display_), &root, &parent, &children, &count);
	for (const Window child : std::span(children, count))
		if (AttributesOf(display_, child).map_state == IsViewable && TitleOf(display_, child) == windowTitle_)
			found = child;
	if (children) XFree(children);
	return found;
}

bool XUser::SeesChange() {
	const Window root = DefaultRootWindow(display_);
	const XWindowAttributes screen = AttributesOf(display_, root);
	XImage* image = XGetImage(display_, root, 0, 0, screen.width, screen.height, AllPlanes, ZPixmap);
	if (!image) return false;
	const std::string_view bytes(image->data, size_t(image->bytes_per_line) * image->height);
	const size_t hash = std::hash<std::string_view>()(bytes);
	XDestroyImage(image);
	return std::exchange(screenHash_, hash) != hash;
}

void XUser::Click(Vec2 fraction) {
	const XWindowAttributes window = AttributesOf(display_, FindWindow());
	const int x = window.x + ToInt(fraction.x * float(window.width));
	const int y = window.y + ToInt((1 - fraction.y) * float(window.height));
	XTestFakeMotionEvent(display_, DefaultScreen(display_), x, y, CurrentTime);
	XTestFakeButtonEvent(display_, Button1, True, CurrentTime);
	XTestFakeButtonEvent(display_, Button1, False, CurrentTime);
	XSync(display_, False);
}

void XUser::MoveMouse(Int2 counts) {
	XTestFakeRelativeMotionEvent(display_, counts.x, counts.y, CurrentTime);
	XSync(display_, False);
}

void XUser::CloseWindow() {
	XEvent event{};
	event.xclient.type = ClientMessage;
	event.xclient.window = FindWindow();
	event.xclient.message_type = XInternAtom(display_, "WM_PROTOCOLS", False);
	event.xclient.format = 32;
	event.xclient.data.l[0] = long(XInternAtom(display_, "WM_DELETE_WINDOW", False));
	XSendEvent(display_, event.xclient.window, False, NoEventMask, &event);
	XSync(display_, False);
}
