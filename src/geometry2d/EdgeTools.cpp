#include "geometry2d/EdgeTools.h"

#include <algorithm>

#include "geometry2d/EdgeWalk.h"

namespace {
using Loops = std::vector<EdgeStripInfo>;

// Thrown when two outlines can't be told apart, and caught where the run began.
struct WalkFailed {};

ConnectionResult WalkOrFail(const EdgeStripInfo& loner, const EdgeStripInfo& other, WalkMode mode, Loops& result) {
	const ConnectionResult relation = Walk(loner, other, mode, result);
	if (relation == ConnectionResult::Failed) throw WalkFailed();
	return relation;
}

// Cuts one driller out of every region. Tells whether one was cut, and whether the driller lies inside another: a later
// cut may lay it open.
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

// What is joined to one outline: the body itself, and the gaps that it encloses, kept clockwise while they are cut.
struct Body {
	EdgeStripInfo outline;
	Loops gaps;
	Loops inside; // loops that lie within the outline: in a gap, across its border, or covered
};

// Takes all loops that belong to the body out of `loops`.
Body GrowBody(Loops& loops) {
	Body body{std::move(loops.back()), {}, {}};
	loops.pop_back();
	Loops pieces;
	for (size_t i = loops.size(); i-- > 0;) {
		const ConnectionResult relation = WalkOrFail(body.outline, loops[i], WalkMode::Union, pieces);
		if (relation == ConnectionResult::None) continue;
		EdgeStripInfo loop = std::move(loops[i]);
		loops.erase(loops.begin() + i);
		if (relation == ConnectionResult::OtherIsInside) {
			body.inside.push_back(std::move(loop));
			continue;
		}
		CutOne(body.gaps, loop);
		if (relation == ConnectionResult::Inversed) {
			body.inside.push_back(std::move(body.outline));
			body.outline = std::move(loop);
		}
		for (EdgeStripInfo& piece : pieces) {
			if (piece.IsCWStrip()) {
				body.outline = std::move(piece);
			} else {
				piece.Invert();
				body.gaps.push_back(std::move(piece));
			}
		}
		i = loops.size(); // a bigger outline may reach loops that were apart
	}
	return body;
}

void MergeBodies(Loops loops, Loops& result);

// What lies in a gap without touching its border is a body of its own. Everything else is covered, or narrows the gap.
void FinishBody(Body body, Loops& result) {
	Loops pieces;
	for (bool narrowed = true; narrowed;) {
		narrowed = false;
		std::erase_if(body.inside, [&](const EdgeStripInfo& loop) {
			const bool island = std::ranges::any_of(body.gaps, [&](const EdgeStripInfo& gap) {
				return WalkOrFail(gap, loop, WalkMode::Difference, pieces) == ConnectionResult::OtherIsInside;
			});
			if (island) return false;
			CutOne(body.gaps, loop);
			return narrowed = true;
		});
	}
	result.push_back(std::move(body.outline));
	MergeBodies(std::move(body.inside), result);
	for (EdgeStripInfo& gap : body.gaps) {
		gap.Invert();
		result.push_back(std::move(gap));
	}
}

void MergeBodies(Loops loops, Loops& result) {
	while (!loops.empty()) FinishBody(GrowBody(loops), result);
}

// A loop that runs counter-clockwise is no body: what the bodies leave of it stays as it is.
void Merge(Loops loops, Loops& result) {
	Loops reversed;
	std::erase_if(loops, [&](EdgeStripInfo& loop) {
		if (loop.IsCWStrip()) return false;
		loop.Invert();
		reversed.push_back(std::move(loop));
		return true;
	});
	CutAll(reversed, loops);
	MergeBodies(std::move(loops), result);
	for (EdgeStripInfo& loop : reversed) {
		loop.Invert();
		result.push_back(std::move(loop));
	}
}

void Drill(Loops targets, const Loops& drillers, Loops& result) {
	CutAll(targets, drillers);
	result = std::move(targets);
}

// Outlines that lie inside each other have nothing in common here: only those that cross do.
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
}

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
}
