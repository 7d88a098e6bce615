/*
 * Shifts the image's UV rectangle by speed times frame time at each update. The offset keeps
 * growing, so OnStart sets the texture to repeat.
 */
#include "game/startup/ScrollClouds.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/objects/Describe.h"

DESCRIBE(ScrollClouds, (cloudImage, xSpeed, ySpeed), ())

void ScrollClouds::OnStart() {
	if (Alive(cloudImage->texture)) cloudImage->texture->SetWrapMode(Texture::Wrap::Repeat);
}

void ScrollClouds::OnUpdate() {
	Rect uv = cloudImage->uvRect;
	uv.x += DeviceInfo::fFrameTimeForFPS() * xSpeed;
	uv.y += DeviceInfo::fFrameTimeForFPS() * ySpeed;
	cloudImage->SetUvRect(uv);
}
