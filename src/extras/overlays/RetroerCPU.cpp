#include "extras/overlays/RetroerCPU.h"

#include "engine/objects/Describe.h"
#include "extras/math/ColorSpaceRetro.h"

DESCRIBE(RetroerCPU, (quadOrig, quadRetro), ())

void RetroerCPU::OnStart() {
	const Property mainTexture("_MainTex");
	const Ref<Material> retroMat = quadRetro->materials.at(0)->Copy();
	quadRetro->materials[0] = retroMat;
	const Ref<Texture> sourceTex = retroMat->GetTexture(mainTexture);
	const Ref<Texture> retroTex = New<Texture>(sourceTex->Width(), sourceTex->Height());
	retroTex->name = "RetroDebugTexture";
	retroTex->SetFilterMode(Texture::Filter::Point);
	retroMat->Set(mainTexture, retroTex);
	process(*sourceTex, *retroTex);
}

void RetroerCPU::process(const Texture& source, Texture& retro) {
	const auto [palette1, palette2] = ColorSpaceRetro::CreateRetro3DVolumes(retroPalette, VOLUMEDIM);
	const std::vector<Color32> volumes[] = {palette1->Pixels(), palette2->Pixels()};
	std::vector<Color32> pixels = source.Pixels();
	for (int row = 0; row < source.Height(); row++)
		for (int column = 0; column < source.Width(); column++) {
			Color32& pixel = pixels[size_t(row) * source.Width() + column];
			const int r = pixel.r >> VOLUMESHIFT;
			const int g = pixel.g >> VOLUMESHIFT;
			const int b = pixel.b >> VOLUMESHIFT;
			pixel = volumes[(row + column) % 2][r + VOLUMEDIM * (b + VOLUMEDIM * g)];
			pixel.a = 255;
		}
	retro.SetPixels(pixels);
	retro.Apply();
}
