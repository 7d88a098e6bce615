// Saves textures as PNG files.
#pragma once

#include <string>

class RenderTexture;
class Texture;

namespace FileIO {
bool WritePNG(const std::string& file, const Texture& texture);
bool WritePNG(const std::string& file, RenderTexture& texture);
} // namespace FileIO
