// Every material kind once, with the vertex data and the lookup textures that the game gives it.
#include "engine/canvas/Font.h"
#include "engine/objects/EnumNames.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedRenderer.h"
#include "mesh/KeshMaterialSetups.h"
#include "mesh/MeshData.h"
#include "mesh/MeshPrimitives.h"
#include "palette/TextureGenerator.h"
#include "pictures/Cells.h"
#include "pictures/Shape.h"

#include <deque>
#include <memory>

namespace {
using Kind = KeshMaterialType;

// The type of the curve, one of several enums, decides which kind of texture is looked up.
ZelTexture Light(ColorSet color, auto curve) { return TextureGenerator::GetTextureByColor4Type(color, curve); }

// Passes on only positions, the first UV set and triangles, which is all that the sky shapes, the
// pyramid and the grid below are given.
Ref<Mesh> MeshOf(const MeshData& data) {
	const Ref<Mesh> mesh = New<Mesh>();
	mesh->SetPositions(data.verts);
	mesh->SetUvs(0, std::span<const Vec2>(data.uv1_2));
	mesh->SetTriangles(data.indices);
	return mesh;
}

// The scene of one cell, and its material clones.
class Exhibit {
public:
	Exhibit(SceneObject& world, Camera& camera) : camera(camera), world_(world) {}
	~Exhibit() {
		for (auto& clones : clones_) KeshMaterial::FreeClonedMaterials(clones);
	}

	// Adds a new set of clones, which makes it the target of the following calls of Set. The
	// original material stays as it is, so values set for one exhibit do not reach another.
	std::vector<Ref<Material>>& Take(Kind kind) {
		std::vector<Ref<Material>>& clones = clones_.emplace_back();
		KeshMaterialSetups::GetMaterialRef(kind)->CreateCloneMaterials(clones);
		return clones;
	}
	// Makes an object with the first clone of the kind and gives it its textures. Without a second
	// texture, the one of an empty ZelTexture is set. Further properties have to be set before the
	// next call, which brings a new clone.
	SceneObject& Show(Kind kind, const Ref<Mesh>& mesh, Vec3 at, const ZelTexture& light,
					  const ZelTexture& second = {}) {
		SceneObject& object = *SceneObject::New("exhibit", &world_);
		object.SetLocalPosition(at);
		object.Add<MeshFilter>().mesh = mesh;
		object.Add<MeshRenderer>().materials = {Take(kind)[0]};
		Set("_LaserTex", light.texture);
		Set("_LaserTex2", second.texture);
		return object;
	}
	// Applies to the most recent clone.
	void Set(const char* name, const auto& value) { clones_.back()[0]->Set(Property(name), value); }

	// A solid with glowing edges, like walls, enemies and items.
	void Solid(Kind kind, ColorSet body, ColorSet edge) {
		Shape faces, edges;
		faces.Box({1, 1, 0.4f});
		edges.BoxEdges({1, 1, 0.4f});
		Show(kind, faces.Make(), {0, 0, 6}, Light(body, LightningCurve::Laser4)).SetLocalRotation(Euler({15, 35, 5}));
		// Reaches the faces only, as their clone is still the latest one. The scale below goes to
		// the edges in the same way.
		Set("_AmbUV", Vec4{0.2f, 0.1f, 0, 0});
		Show(Kind::EdgeLaser_Item, edges.Make(), {0, 0, 6}, Light(edge, LightningCurve::Laser4))
			.SetLocalRotation(Euler({15, 35, 5}));
		Set("_Scale", 0.15f);
	}
	// Four rims that run ahead.
	void Tunnel(Kind kind) {
		for (int side : {-1, 1})
			for (int up : {-1, 1}) {
				Shape strip;
				// The strip runs from z = -2 to 90 between the two border points that the function
				// returns. The bend grows with the square of the distance: 1.8 units at z = 30 and
				// 16.2 at the far end, the same for all four rims, so the tunnel curves as a
				// whole.
				strip.Strip(-2, 90, 90, [&](float z) {
					const float bend = 0.002f * z * z;
					return std::pair(Vec3{side * 3.0f + bend, up * 1.0f, z}, Vec3{side * 2.2f + bend, up * 2.6f, z});
				});
				// Done after the strip is built, because the last component takes the z of each
				// finished vertex.
				for (Shape::Vertex& vertex : strip.vertices) vertex.tangent = {0.9f, 0.4f, 0, vertex.position.z};
				const bool upper = up > 0;
				Show(kind, strip.Make(), {}, Light(upper ? ColorSet::Aqua : ColorSet::Purple, RimCurve::CenterLaser),
					 Light(upper ? ColorSet::Metallic : ColorSet::Pink, RimCurve::DualLaser));
			}
	}
	void Lines(Kind kind, float scale, ColorSet color, LightningCurve curve) {
		Shape edges;
		edges.BoxEdges({1, 1, 1});
		Show(kind, edges.Make(), {0, 0, 6}, Light(color, curve)).SetLocalRotation(Euler({20, 30, 0}));
		Set("_Scale", scale);
	}
	void Ring(Kind kind, ColorSet color, LightningCurve curve, float width = 0.35f) {
		Shape ring;
		ring.Ring(1, width, 48);
		Show(kind, ring.Make(), {0, 0, 3}, Light(color, curve));
	}
	// A glyph as labels build it: the quad and its UVs are padded by the margin.
	void Letters(Kind kind, const ZelTexture& gradient, const char* letters) {
		const Ref<Font>& font = Font::Default();
		constexpr float GROW = 7;
		float pen = 0;
		// NextCodePoint takes the character it returns off the front of the view, which is what
		// ends the loop.
		for (std::string_view rest = letters; !rest.empty();) {
			const Glyph glyph = font->Atlas().Find(NextCodePoint(rest), 90);
			const Vec2 margin{GROW / GlyphAtlas::WIDTH, GROW / GlyphAtlas::HEIGHT};
			// The corners are given as 0 or 1, which become -1 or 1 as the direction: the left
			// edge moves 7 units to the left and the right edge 7 to the right. The constants 80
			// and 30 shift the word towards the middle before it is scaled down.
			const auto vertex = [&](float x, float y) {
				const Vec2 out{2 * x - 1, 2 * y - 1}; // the direction of the padding
				const Vec3 at{pen + glyph.box.x + x * glyph.box.w + out.x * GROW - 80,
							  glyph.box.y + y * glyph.box.h + out.y * GROW - 30, 0};
				// The same padding in texture coordinates, that is, 7 divided by the size of the
				// atlas.
				const Vec2 shift{out.x * margin.x, out.y * margin.y};
				const Rect& uv = glyph.uv;
				// Normal and tangent hold no directions here. The normal carries the shift of the
				// corner, and the tangent the two opposite corners of the glyph's UV rectangle
				// without padding.
				return Shape::Vertex{.position = at * 0.012f,
									 .uv = Vec2{uv.x + x * uv.w, uv.y + y * uv.h} + shift,
									 .normal = {shift.x, shift.y, 0},
									 .tangent = {uv.x, uv.y, uv.x + uv.w, uv.y + uv.h}};
			};
			Shape quad;
			quad.Quad(vertex(0, 0), vertex(0, 1), vertex(1, 1), vertex(1, 0));
			Show(kind, quad.Make(), {0, 0, 2}, {font->AtlasTexture(), ColorSet::Gray});
			// Every glyph has its own clone, so the gradient has to be set for each of them inside
			// the loop.
			Set("_LightingGradient", gradient.texture);
			// Advances by the width of the glyph in the text, not of the padded quad, so
			// neighboring quads may overlap.
			pen += glyph.advance;
		}
	}
	// A bar 4 units wide at a depth of 3.5, behind the rings at 3 and the letters at 2, so that
	// kinds which change what lies behind them have something to act on.
	void Backdrop() {
		Shape bar;
		bar.Strip(0, 1, 1,
				  [](float t) { return std::pair(Vec3{4 * t - 2, -0.6f, 3.5f}, Vec3{4 * t - 2, 0.6f, 3.5f}); });
		Show(Kind::ScreenEffect, bar.Make(), {}, Light(ColorSet::Lime, LightningCurve::Star2));
	}
	void Sky(Kind kind) {
		MeshData data;
		kind == Kind::SkyboxOpaque ? MeshPrimitives::GetHemiSphere(data, 18, 8, 800, 1, 180)
								   : MeshPrimitives::GetHorizon(data, 18, 760, 160, 210);
		const GlowCurve curve = kind == Kind::SkyboxOpaque ? GlowCurve::Sky1 : GlowCurve::Horizon2;
		Show(kind, MeshOf(data), {}, Light(ColorSet::Aqua, curve)).SetLocalRotation(Euler({0, -90, 0}));
		// The sky meshes reach hundreds of units out, and a nearer far plane would cut them off.
		camera.farPlane = 880;
	}

	Camera& camera;

private:
	SceneObject& world_;
	std::deque<std::vector<Ref<Material>>> clones_;
};

// Chooses shape, colors and extra properties for a kind. Where a property is set after a shape, it
// belongs to the shape shown last. A kind without a case draws nothing.
void Draw(Exhibit& in, Kind kind) {
	switch (kind) {
	case Kind::Rim:
	case Kind::RimOpaque:
	case Kind::InfinitePlane: return in.Tunnel(kind);
	case Kind::LevelObjects: return in.Solid(kind, ColorSet::Green, ColorSet::Green);
	case Kind::LevelEnemy: return in.Solid(kind, ColorSet::Aqua, ColorSet::Lime);
	case Kind::LevelWalls: return in.Solid(kind, ColorSet::Gray, ColorSet::Gray);
	case Kind::Collectible: return in.Solid(kind, ColorSet::Brown, ColorSet::Brown);
	case Kind::EdgeLaser:
	case Kind::EdgeLaser_Item: return in.Lines(kind, 0.208f, ColorSet::Metallic, LightningCurve::Laser4);
	case Kind::EdgeLaser_Vig:
	case Kind::EdgeLaser_Fog_Vig:
	case Kind::EdgeLaser_Fog2_Vig: return in.Lines(kind, 0.4f, ColorSet::Metallic, LightningCurve::GlowWide);
	case Kind::ScreenFlareBright:
	case Kind::ScreenFlareSimple: return in.Ring(kind, ColorSet::Brown, LightningCurve::Laser1);
	case Kind::ScreenEffect: in.Ring(kind, ColorSet::Red, LightningCurve::Laser1); return in.Set("_Thickness", 0.8f);
	case Kind::TriangleExplosion: {
		Shape pieces;
		for (int i = 0; i < 60; i++) {
			// Sines of different frequencies scatter the 60 pieces over a unit sphere. They look
			// random but come out the same in every run. The side is at right angles to the
			// center's direction, and so is the other axis below.
			const Vec3 center = Normalized(Vec3{Sin(i * 2.4f), Cos(i * 1.7f), Sin(i * 3.1f)}),
					   side = Normalized(Cross(center, Vec3::Up));
			// Equal for all corners of a piece: its direction with 2 as the fourth component, its
			// center, and its spin. The corners therefore agree on how the piece moves.
			const Vec4 push{center.x, center.y, center.z, 2}, middle{center.x, center.y, center.z, 0},
				spin{Sin(i * 5.0f) * 3, 2, -1, 0};
			const auto vertex = [&](Vec3 offset, float v) {
				return Shape::Vertex{
					.position = center + offset * 0.25f, .uv = {1, v}, .uv1 = push, .uv2 = middle, .uv3 = spin};
			};
			const Vec3 up = Cross(side, center);
			// The last corner is given twice, which turns the quad into a triangle, as its other
			// half has no area.
			pieces.Quad(vertex(side, 1), vertex(up, 0.99f), vertex(-side, 0.98f), vertex(-side, 0.98f));
		}
		in.Show(kind, pieces.Make(), {0, 0, 6}, Light(ColorSet::Red, LightningCurve::Laser1));
		return in.Set("_ExplosionTime", Vec4{0.8f, 0.2f, 0.4f, 1});
	}
	case Kind::FreeLaser: {
		Shape capsule;
		capsule.Capsule();
		SceneObject& beam = in.Show(kind, capsule.Make(), {}, Light(ColorSet::Red, LightningCurve::Laser1),
									Light(ColorSet::Aqua, LightningCurve::GlowWide));
		// The beam needs a renderer with bones, so the one from Show is replaced and only its mesh
		// is kept. The new renderer takes another clone, which is why both textures are set again.
		DestroyNow(*beam.Find<MeshRenderer>());
		auto& renderer = beam.Add<SkinnedRenderer>();
		renderer.mesh = beam.Find<MeshFilter>()->mesh;
		renderer.materials = {in.Take(kind)[0]};
		in.Set("_LaserTex", Light(ColorSet::Red, LightningCurve::Laser1).texture);
		in.Set("_LaserTex2", Light(ColorSet::Aqua, LightningCurve::GlowWide).texture);
		const Vec3 ends[] = {{-1.5f, -1, 4}, {2, 1.2f, 12}};
		// A bone at each end stretches the capsule between them. Both look along the beam, with
		// their up axis at right angles to it and to the direction from the origin to that end.
		// The bones are added from the near end to the far one, since a skinned mesh refers to
		// them by index.
		for (Vec3 end : ends) {
			const Ref<SceneObject> bone = SceneObject::New("bone", &beam);
			const Vec3 along = Normalized(ends[1] - ends[0]);
			bone->SetLocalPosition(end);
			bone->SetLocalRotation(LookRotation(along, Cross(along, Normalized(end))));
			bone->SetLocalScale(Vec3::One * 0.5f);
			renderer.bones.push_back(bone);
		}
		return;
	}
	case Kind::SkyboxAdditive:
	case Kind::SkyboxOpaque: return in.Sky(kind);
	case Kind::SkyboxItem: {
		MeshData data;
		MeshPrimitives::GetPyramid(data, MeshPrimitives::Skybox_Faces, 2, 3, false);
		in.Show(kind, MeshOf(data), {0, -1.5f, 8}, Light(ColorSet::Aqua, GlowCurve::Grid))
			.SetLocalRotation(Euler({0, 30, 0}));
		return in.Set("_Power", 2.0f);
	}
	case Kind::SkyboxGrid: {
		MeshData data;
		MeshPrimitives::GetSimpleGroundGrid(data, 60, 8, 0.6f);
		in.Show(kind, MeshOf(data), {-30, -3, 2}, Light(ColorSet::Aqua, GlowCurve::Grid));
		return in.Set("_Brightness", 1.5f);
	}
	case Kind::UIFontExtruder: return in.Letters(kind, Light(ColorSet::Metallic, MathCurve::Gamma), "Ray");
	case Kind::UIFontExtruder_Mult:
		// The bar comes first, so that the letters' clones are the later ones when their gradient
		// is set.
		in.Backdrop();
		return in.Letters(kind, Light(ColorSet::Red, MathCurve::Gamma), "Ray");
	case Kind::UIImageExtruder: return in.Letters(kind, Light(ColorSet::Lime, LightningCurve::Linear), "&@");
	case Kind::UIImageRaw: return in.Letters(kind, {}, "&@");
	case Kind::UIGlow: return in.Ring(kind, ColorSet::Lime, LightningCurve::GlowSmooth, 0.8f);
	case Kind::UI_HUD: return in.Ring(kind, ColorSet::Aqua, LightningCurve::Laser2, 0.12f);
	case Kind::UI_HUD_Animated:
		in.Lines(kind, 0.17f, ColorSet::Metallic, LightningCurve::Laser3);
		return in.Set("_GlowPosition", Vec4{1, 1, 0, 0.5f});
	case Kind::UI_Shape_Add: return in.Ring(kind, ColorSet::Metallic, LightningCurve::Laser1, 0.2f);
	case Kind::UI_Shape_Mult:
	case Kind::UI_Shape_Solid: in.Backdrop(); return in.Ring(kind, ColorSet::Purple, LightningCurve::Linear, 0.3f);
	case Kind::UI_Shape_Darken:
		in.Backdrop();
		// The ring is shown last, so that the power below reaches it and not the bar.
		in.Ring(kind, ColorSet::Gray, LightningCurve::Linear, 0.3f);
		return in.Set("_Power", 0.7f);
	case Kind::MetalGameLogo: {
		Shape letter;
		letter.Box({1.2f, 1, 0.5f});
		in.Show(kind, letter.Make(), {0, 0, 6}, Light(ColorSet::Brown, LightningCurve::Laser1))
			.SetLocalRotation(Euler({15, 35, 5}));
		return in.Set("_GlowPosition", Vec4{0, 1, 0, 0.5f});
	}
	default: return;
	}
}
} // namespace

static const PictureSheet materials("materials", [](SheetApp& app) {
	Cells cells(app, 7, 5);
	for (const EnumName& kind : EnumNames<Kind>()) {
		// Leaves out entries without a name and values outside the range from Rim up to, but not
		// including, Last.
		if (kind.name.empty() || kind.value < int(Kind::Rim) || kind.value >= int(Kind::Last)) continue;
		std::unique_ptr<Exhibit> exhibit; // kept until the screenshot is taken
		cells.Add(kind.name, [&](SceneObject& world, Camera& camera) {
			exhibit = std::make_unique<Exhibit>(world, camera);
			Draw(*exhibit, Kind(kind.value));
		});
	}
	app.Step(2);
	app.Save();
});
