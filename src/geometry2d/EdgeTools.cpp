#include "geometry2d/EdgeTools.h"

#include <algorithm>
#include <iterator>

#include "geometry2d/EdgeWalk.h"

namespace {
using Loops = std::vector<EdgeStripInfo>;

// Thrown when two outlines can't be intersected robustly; caught in MergeDualListWithMode.
struct WalkFailed {};

ConnectionResult WalkOrFail(const EdgeStripInfo& first, const EdgeStripInfo& other, WalkMode mode, Loops& result) {
	const ConnectionResult relation = EdgeTools::TryMerge2GivenLoops(first, other, mode, result);
	if (relation == ConnectionResult::Failed) throw WalkFailed();
	return relation;
}

// Whether a driller cut a region, and whether it lies wholly inside one, where a later cut may expose it.
struct CutResult {
	bool cut = false, inside = false;
};
CutResult CutOne(Loops& regions, const EdgeStripInfo& driller) {
	CutResult done;
	Loops kept, pieces;
	for (EdgeStripInfo& region : regions) {
		switch (WalkOrFail(region, driller, WalkMode::Difference, pieces)) {
		case ConnectionResult::Intersects:
			done.cut = true;
			std::ranges::move(pieces, std::back_inserter(kept));
			break;
		case ConnectionResult::Inversed: break; // the driller covers it
		case ConnectionResult::OtherIsInside: done.inside = true; [[fallthrough]];
		default: kept.push_back(std::move(region));
		}
	}
	regions = std::move(kept);
	return done;
}

void CutAll(Loops& regions, const Loops& drillers) {
	for (size_t pass = 0; pass <= drillers.size(); pass++) {
		CutResult all;
		for (const EdgeStripInfo& driller : drillers) {
			const CutResult one = CutOne(regions, driller);
			all.cut |= one.cut;
			all.inside |= one.inside;
		}
		if (!all.cut || !all.inside) break;
	}
}

// A connected shape: its outer outline and the gaps it encloses. Gaps are kept clockwise while they are cut.
struct Shape {
	EdgeStripInfo outline;
	Loops gaps;
	Loops inside; // loops within the outline: in a gap, across a gap's border, or covered
};

// Starts from the last loop and moves every loop that connects to it out of `loops`.
Shape GrowShape(Loops& loops) {
	Shape shape{std::move(loops.back()), {}, {}};
	loops.pop_back();
	Loops pieces;
	for (size_t i = loops.size(); i-- > 0;) {
		const ConnectionResult relation = WalkOrFail(shape.outline, loops[i], WalkMode::Union, pieces);
		if (relation == ConnectionResult::None) continue;
		EdgeStripInfo loop = std::move(loops[i]);
		loops.erase(loops.begin() + i);
		if (relation == ConnectionResult::OtherIsInside) {
			shape.inside.push_back(std::move(loop));
			continue;
		}
		CutOne(shape.gaps, loop);
		if (relation == ConnectionResult::Inversed) {
			shape.inside.push_back(std::move(shape.outline));
			shape.outline = std::move(loop);
		}
		for (EdgeStripInfo& piece : pieces) {
			if (piece.IsCWStrip()) {
				shape.outline = std::move(piece);
			} else {
				piece.Invert();
				shape.gaps.push_back(std::move(piece));
			}
		}
		i = loops.size(); // the larger outline may now reach loops that were apart
	}
	return shape;
}

void MergeShapes(Loops loops, Loops& result);

// A loop strictly inside a gap is a separate shape. Any other is covered, or narrows the gap.
void FinishShape(Shape shape, Loops& result) {
	Loops pieces;
	for (bool narrowed = true; narrowed;) {
		narrowed = false;
		std::erase_if(shape.inside, [&](const EdgeStripInfo& loop) {
			const bool island = std::ranges::any_of(shape.gaps, [&](const EdgeStripInfo& gap) {
				return WalkOrFail(gap, loop, WalkMode::Difference, pieces) == ConnectionResult::OtherIsInside;
			});
			if (island) return false;
			CutOne(shape.gaps, loop);
			narrowed = true;
			return true;
		});
	}
	result.push_back(std::move(shape.outline));
	MergeShapes(std::move(shape.inside), result);
	for (EdgeStripInfo& gap : shape.gaps) {
		gap.Invert();
		result.push_back(std::move(gap));
	}
}

void MergeShapes(Loops loops, Loops& result) {
	while (!loops.empty()) FinishShape(GrowShape(loops), result);
}

// Counter-clockwise loops are not merged: the clockwise ones are cut out of them, and the rest is kept.
void Merge(Loops loops, Loops& result) {
	Loops reversed;
	std::erase_if(loops, [&](EdgeStripInfo& loop) {
		if (loop.IsCWStrip()) return false;
		loop.Invert();
		reversed.push_back(std::move(loop));
		return true;
	});
	CutAll(reversed, loops);
	MergeShapes(std::move(loops), result);
	for (EdgeStripInfo& loop : reversed) {
		loop.Invert();
		result.push_back(std::move(loop));
	}
}

void Drill(Loops targets, const Loops& drillers, Loops& result) {
	CutAll(targets, drillers);
	result = std::move(targets);
}

// Only outlines that cross give a result; nested ones give none.
void Common(const Loops& targets, const Loops& others, Loops& result) {
	Loops pieces;
	for (const EdgeStripInfo& target : targets)
		for (const EdgeStripInfo& other : others)
			if (WalkOrFail(target, other, WalkMode::Overlap, pieces) == ConnectionResult::Intersects)
				std::ranges::move(pieces, std::back_inserter(result));
}

Loops Clockwise(std::span<const EdgeStripInfo> loops) {
	Loops copy(loops.begin(), loops.end());
	for (EdgeStripInfo& loop : copy) loop.MakeCW();
	return copy;
}
} // namespace

namespace EdgeTools {
bool MergeAll(std::span<const EdgeStripInfo> loops, std::vector<EdgeStripInfo>& result) {
	return MergeDualListWithMode(BooleanMode::Merge, loops, {}, result);
}

bool MergeDualListWithMode(BooleanMode mode, std::span<const EdgeStripInfo> first,
						   std::span<const EdgeStripInfo> second, std::vector<EdgeStripInfo>& result) {
	Loops made;
	try {
		switch (mode) {
		case BooleanMode::Drill: Drill(Clockwise(first), Clockwise(second), made); break;
		case BooleanMode::Common: Common(Clockwise(first), Clockwise(second), made); break;
		default: {
			Loops all(first.begin(), first.end());
			all.insert(all.end(), second.begin(), second.end());
			Merge(std::move(all), made);
		}
		}
	} catch (const WalkFailed&) {
		result = Loops(first.begin(), first.end()); // a copy: `first` may be the result itself
		return false;
	}
	result = std::move(made);
	return true;
}
} // namespace EdgeTools
