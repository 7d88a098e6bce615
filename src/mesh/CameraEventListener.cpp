#include "mesh/CameraEventListener.h"

#include "engine/objects/Describe.h"

DESCRIBE(CameraEventListener, (), ())

void CameraEventListener::OnPreCull() { listenCullRender.Raise(); }
void CameraEventListener::OnPreRender() { listenPreRender.Raise(); }
void CameraEventListener::OnPostRender() { listenPostRender.Raise(); }
