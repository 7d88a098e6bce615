/*
 * Keeps a list of the enabled layout groups and arranges them from the outermost inwards. Arrange
 * collects the active child rectangles and the space inside the padding, the subclass computes
 * offsets and sizes from these, and Place turns them into anchored positions.
 */
#include "engine/canvas/LayoutGroup.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(LayoutGroup, (padding), ())
DESCRIBE(GridLayoutGroup, (cellSize, spacing, columns, startAxis, childAlignment), ())
DESCRIBE(HorizontalLayoutGroup, (spacing), ())

namespace {
struct LayoutGroups {
	std::vector<LayoutGroup*> enabled;
};

int HierarchyDepth(const LayoutGroup* group) {
	int depth = 0;
	for (const SceneObject* above = group->Owner().Parent(); above; above = above->Parent()) depth++;
	return depth;
}

int DivideRoundingUp(int value, int divisor) { return (value + divisor - 1) / divisor; }
} // namespace

void LayoutGroup::OnEnabled() { PerApp<LayoutGroups>().enabled.push_back(this); }
void LayoutGroup::OnDisabled() { std::erase(PerApp<LayoutGroups>().enabled, this); }

void LayoutGroup::ArrangeAll() {
	std::vector<LayoutGroup*>& groups = PerApp<LayoutGroups>().enabled;
	// Sorted on every call, since objects may have moved in the hierarchy. An outer group can
	// resize the object of an inner one, which must then divide its final size.
	std::ranges::sort(groups, {}, HierarchyDepth);
	for (LayoutGroup* group : groups) group->Arrange();
}

void LayoutGroup::Arrange() {
	const auto* rect = dynamic_cast<const RectTransform*>(&Owner());
	if (!rect) return;
	const std::vector<RectTransform*> children = rect->ActiveChildRects();
	// The subclasses rely on at least one child: they divide by the count or use it as an upper
	// limit.
	if (children.empty()) return;
	ArrangeChildren(children, rect->Size() - Vec2{padding.x + padding.z, padding.y + padding.w});
}

// Leaves the child's pivot alone and compensates for it in the position. With padding 10, offset
// 0, size 100 x 40 and a centered pivot, the anchored position is (10 + 50, -10 - 20) = (60, -30).
void LayoutGroup::Place(RectTransform& child, Vec2 offset, Vec2 size) const {
	constexpr Vec2 TOP_LEFT{0, 1};
	const Vec2 pivot = child.Pivot();
	child.SetAnchors(TOP_LEFT, TOP_LEFT);
	child.SetSizeDelta(size);
	child.SetAnchoredPosition(
		{padding.x + offset.x + pivot.x * size.x, -padding.y - offset.y - (1 - pivot.y) * size.y});
}

void GridLayoutGroup::ArrangeChildren(std::span<RectTransform* const> children, Vec2 space) const {
	const int count = int(children.size());
	const Vec2 pitch = cellSize + spacing;
	const int fitting = pitch.x > 0 ? ToInt((space.x + spacing.x) / pitch.x) : count;
	// Limited to the child count, so that empty columns don't widen the block that is aligned
	// below.
	const int allowed = std::clamp(columns > 0 ? columns : fitting, 1, count);
	const int rows = DivideRoundingUp(count, allowed);
	const bool byColumns = startAxis == Axis::Vertical;
	// Filling by columns may need fewer than allowed: 4 children with 3 columns allowed make 2
	// rows, so 2 columns.
	const int usedColumns = byColumns ? DivideRoundingUp(count, rows) : allowed;

	// The last cell has no gap after it. Three cells of 100 with spacing 10 take 330 - 10 = 320,
	// which leaves 80 of 400.
	const Vec2 spare = space - (Vec2{usedColumns * pitch.x, rows * pitch.y} - spacing);
	const Vec2 fractions = Text::AlignmentFractions(childAlignment);
	const Vec2 origin{spare.x * fractions.x, spare.y * fractions.y};
	for (int i = 0; i < count; i++) {
		const Int2 cell = byColumns ? Int2{i / rows, i % rows} : Int2{i % usedColumns, i / usedColumns};
		Place(*children[i], origin + Vec2{cell.x * pitch.x, cell.y * pitch.y}, cellSize);
	}
}

void HorizontalLayoutGroup::ArrangeChildren(std::span<RectTransform* const> children, Vec2 space) const {
	const int count = int(children.size());
	// Three children in a width of 320 with spacing 10 get a pitch of 330 / 3 = 110 and a width of
	// 100.
	const float pitch = (space.x + spacing) / count;
	for (int i = 0; i < count; i++) Place(*children[i], {i * pitch, 0}, {pitch - spacing, space.y});
}
