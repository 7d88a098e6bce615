/*
 * Converts anchors, pivot, size delta and anchored position into a local position and a size, and
 * back. The setters that affect the size end in UpdateLayout, which places the rectangle, computes
 * its size from the parent's and then descends to the children. The local position stays the real
 * position: `anchored_` and `placed_` record a matching pair, from which a later direct move can
 * be worked out. ReadMark applies textual properties through the same setters.
 */
#include "engine/canvas/RectTransform.h"

#include "engine/canvas/Canvas.h"
#include "engine/objects/Field.h"
#include "engine/render/Camera.h"

static Vec2 Times(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
static Vec2 Flat(Vec3 v) { return {v.x, v.y}; }

// Without a parent that has a rectangle, the result is empty: anchors then have no effect, and the
// size equals the size delta.
static Rect ParentRect(const SceneObject& object) {
	const auto* parent = dynamic_cast<const RectTransform*>(object.Parent());
	return parent ? parent->LocalRect() : Rect{};
}

Ref<RectTransform> RectTransform::NewAsleep(std::string name) {
	Ref<RectTransform> rect(new RectTransform);
	rect->name = std::move(name);
	return rect;
}

Ref<RectTransform> RectTransform::New(std::string name, SceneObject* parent) {
	Ref<RectTransform> rect = NewAsleep(std::move(name));
	rect->Move(parent, false);
	return rect;
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
	anchorMin_ = min;
	anchorMax_ = max;
	UpdateLayout();
}

void RectTransform::SetPivot(Vec2 pivot) {
	pivot_ = pivot;
	UpdateLayout();
}

// If the object was placed with anchored x = 10 at local x = 30 and then moved directly to 35,
// this gives 10 + 35 - 30 = 15.
Vec2 RectTransform::AnchoredPosition() const { return anchored_ + Flat(LocalPosition()) - placed_; }

// The children need no update, because they are laid out against this object's local rectangle,
// which a move doesn't change.
void RectTransform::SetAnchoredPosition(Vec2 position) {
	anchored_ = position;
	placed_ = AnchorPoint() + position;
	SetLocalPosition({placed_.x, placed_.y, LocalPosition().z});
}

void RectTransform::SetSizeDelta(Vec2 delta) {
	sizeDelta_ = delta;
	UpdateLayout();
}

Vec2 RectTransform::OffsetMin() const { return AnchoredPosition() - Times(sizeDelta_, pivot_); }
Vec2 RectTransform::OffsetMax() const { return AnchoredPosition() + Times(sizeDelta_, Vec2{1, 1} - pivot_); }

// Moves one corner while the opposite one stays. With a centered pivot, position 0 and size delta
// 100, the offsets are -50 and 50. Setting the minimum to -70 grows the size by 20 and shifts the
// position by -10, so the maximum remains -10 + 60 = 50.
void RectTransform::SetOffsetMin(Vec2 offset) {
	const Vec2 grown = OffsetMin() - offset;
	SetAnchoredPosition(AnchoredPosition() - Times(grown, Vec2{1, 1} - pivot_));
	SetSizeDelta(sizeDelta_ + grown);
}

void RectTransform::SetOffsetMax(Vec2 offset) {
	const Vec2 grown = offset - OffsetMax();
	SetAnchoredPosition(AnchoredPosition() + Times(grown, pivot_));
	SetSizeDelta(sizeDelta_ + grown);
}

std::array<Vec3, 4> RectTransform::LocalCorners() const {
	const Rect rect = LocalRect();
	const float right = rect.x + rect.w, top = rect.y + rect.h;
	return {Vec3{rect.x, rect.y, 0}, Vec3{rect.x, top, 0}, Vec3{right, top, 0}, Vec3{right, rect.y, 0}};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
	std::array<Vec3, 4> corners = LocalCorners();
	for (Vec3& corner : corners) corner = TransformPoint(ToWorld(), corner);
	return corners;
}

// Takes two points on the line of sight, at depths 1 and 2, into local space and follows the line
// through them to z = 0. With z = 8 at the first and 6 at the second, that is 8 / 2 = 4 steps from
// the first.
std::optional<Vec2> RectTransform::FromScreen(Vec2 screen, const Camera* camera) const {
	if (!camera) return std::nullopt;
	const Mat4 toLocal = ToLocal();
	const Vec3 from = TransformPoint(toLocal, camera->FromScreen({screen.x, screen.y, 1}));
	const Vec3 direction = TransformPoint(toLocal, camera->FromScreen({screen.x, screen.y, 2})) - from;
	if (direction.z == 0) return std::nullopt;
	return Flat(from + direction * (-from.z / direction.z));
}

// Inactive objects count too. An object without a rectangle adds nothing itself, but its children
// are still visited.
static void Include(Bounds& bounds, const SceneObject& object, const Mat4& toLocal) {
	if (const auto* rect = dynamic_cast<const RectTransform*>(&object))
		for (const Vec3 corner : rect->WorldCorners()) bounds.Include(TransformPoint(toLocal, corner));
	for (const Ref<SceneObject>& child : object.Children()) Include(bounds, *child, toLocal);
}

Rect RectTransform::BoundsBelow() const {
	const Rect own = LocalRect();
	Bounds bounds = Bounds::FromMinMax({own.x, own.y, 0}, {own.x + own.w, own.y + own.h, 0});
	Include(bounds, *this, ToLocal());
	const Vec3 min = bounds.Min(), max = bounds.Max();
	return {min.x, min.y, max.x - min.x, max.y - min.y};
}

// With stretched anchors the pivot picks the point between them: anchors 0.25 and 0.75 with pivot
// 0.5 give 0.5, the middle of the parent.
Vec2 RectTransform::AnchorPoint() const {
	const Rect outer = ParentRect(*this);
	const Vec2 anchor = anchorMin_ + Times(anchorMax_ - anchorMin_, pivot_);
	return Vec2{outer.x, outer.y} + Times({outer.w, outer.h}, anchor);
}

void RectTransform::UpdateLayout() {
	// Keeps the anchored position, including any direct move since, and recomputes the local
	// position, as the anchor point may have changed.
	SetAnchoredPosition(AnchoredPosition());
	const Rect outer = ParentRect(*this);
	// Must precede the loop, since the children read this size. Anchors 0 and 1 in a parent 200
	// wide with a size delta of -20 give 180.
	size_ = Times(anchorMax_ - anchorMin_, {outer.w, outer.h}) + sizeDelta_;
	for (const Ref<SceneObject>& child : Children())
		if (auto* rect = dynamic_cast<RectTransform*>(child.Get())) rect->UpdateLayout();
}

void RectTransform::OnParentChanged(bool worldStays) {
	// Here the local position is what counts, so the anchored position is derived from it for the
	// new parent. Otherwise the anchored position is kept and the object moves.
	if (worldStays) {
		placed_ = Flat(LocalPosition());
		anchored_ = placed_ - AnchorPoint();
	}
	UpdateLayout();
	Canvas::MarkChanged();
}

// Copies the layout fields only. The copy reports the same anchored position once it also has the
// same local position.
Ref<SceneObject> RectTransform::NewAlike() const {
	Ref<RectTransform> rect(new RectTransform);
	rect->anchorMin_ = anchorMin_;
	rect->anchorMax_ = anchorMax_;
	rect->pivot_ = pivot_;
	rect->sizeDelta_ = sizeDelta_;
	rect->size_ = size_;
	rect->anchored_ = anchored_;
	rect->placed_ = placed_;
	return rect;
}

// Parses an anchor name, "TL" to "BR", into normalized coordinates.
static bool ReadAnchor(std::string_view name, Vec2& anchor) {
	constexpr std::pair<std::string_view, Vec2> ANCHORS[] = {{"TL", {0, 1}},   {"T", {0.5f, 1}},    {"TR", {1, 1}},
															 {"L", {0, 0.5f}}, {"C", {0.5f, 0.5f}}, {"R", {1, 0.5f}},
															 {"BL", {0, 0}},   {"B", {0.5f, 0}},    {"BR", {1, 0}}};
	for (const auto& [known, point] : ANCHORS) {
		if (known != name) continue;
		anchor = point;
		return true;
	}
	return false;
}

std::vector<RectTransform*> RectTransform::ActiveChildRects() const {
	std::vector<RectTransform*> rects;
	for (const Ref<SceneObject>& child : Children())
		if (auto* rect = dynamic_cast<RectTransform*>(child.Get()); rect && rect->IsActive()) rects.push_back(rect);
	return rects;
}

bool RectTransform::ReadMark(std::string_view field, std::string_view value) {
	if (field == "at") {
		Vec2 anchor, position;
		// Both parts are parsed before the first setter runs, so a malformed value changes
		// nothing.
		if (!ReadAnchor(NextItem(value, ','), anchor) || !ReadNumbers(value, &position.x, 2, 2)) return false;
		SetAnchors(anchor, anchor);
		SetPivot(anchor);
		SetAnchoredPosition(position);
		return true;
	}
	if (field == "fill") {
		float insets[4];
		if (!ReadNumbers(value, insets, 4, 4)) return false;
		SetAnchors({0, 0}, {1, 1});
		// The upper right offsets point inwards and are therefore negated: `fill=10,20,30,40`
		// gives a minimum of (10, 40) and a maximum of (-30, -20).
		SetOffsetMin({insets[0], insets[3]});
		SetOffsetMax({-insets[2], -insets[1]});
		return true;
	}
	Vec2 pair;
	const bool known = field == "size" || field == "anchorMin" || field == "anchorMax" || field == "pivot" ||
					   field == "anchoredPosition" || field == "sizeDelta";
	if (!known || !ReadNumbers(value, &pair.x, 2, 2)) return false;
	// A size without anchors centers the rectangle.
	if (field == "size" && Same(anchorMin_, {0, 0}) && Same(anchorMax_, {1, 1})) SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	// `size` shares the last branch with `sizeDelta`, because the two are equal when the anchors
	// coincide.
	if (field == "anchorMin")
		SetAnchorMin(pair);
	else if (field == "anchorMax")
		SetAnchorMax(pair);
	else if (field == "pivot")
		SetPivot(pair);
	else if (field == "anchoredPosition")
		SetAnchoredPosition(pair);
	else
		SetSizeDelta(pair);
	return true;
}
