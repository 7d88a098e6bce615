#pragma once

bool IsSoftwareRasterizer(); // of the current GL context
