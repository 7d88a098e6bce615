/*
 * Evaluates selection rules against a mesh and returns face indices. Rules are split into groups,
 * a head and the child rules after it; each group builds its own selection, which is then merged
 * into the total. A single rule first filters the faces by kind, then may narrow them by position
 * or by loop or segment ID. Debug modes can mute rules or cut the list of groups short.
 */
#include <algorithm>
#include <iterator>

#include "core/containers/DictionaryList.h"
#include "math/ZELMathf.h"
#include "shapes/ShapeMesher.h"

using Setting = SelectionSetting;
using Faces = std::vector<int>;

namespace {
bool IsOfKind(const SuperFace& face, Setting::PolygonMode mode) {
	switch (mode) {
	case Setting::PolygonMode::Any: return true;
	case Setting::PolygonMode::Triangles: return face.kind == SuperFace::Kind::Triangle;
	case Setting::PolygonMode::Quads: return face.kind == SuperFace::Kind::Quad;
	case Setting::PolygonMode::FrontFace: return face.kind == SuperFace::Kind::FrontFace;
	case Setting::PolygonMode::Mirrored: return face.imMirrored;
	}
	return false;
}

int IdOf(const SuperFace& face, Setting::SelectionType type) {
	switch (type) {
	case Setting::SelectionType::ExtrusionLoop: return face.ExtrusionLoopID;
	case Setting::SelectionType::ExtrusionSegment: return face.ExtrusionSegmentID;
	default: return face.BevelSegmentID;
	}
}

// A range of positions in `faces`.
Faces PickRange(const Faces& faces, const Setting& rule) {
	const int count = int(faces.size());
	// From the back, 10 faces with start 2 and count 3 begin at 10 - 2 - 3 = 5, giving positions 5
	// to 7 and leaving out the last two.
	const int start = rule.startFromBack ? count - rule.rangeStart - rule.rangeCount : rule.rangeStart;
	// A range hanging over an end is cut, not moved: start -2 with count 3 leaves only position 0.
	const int from = std::clamp(start, 0, count);
	const int to = std::clamp(start + rule.rangeCount, from, count);
	return {faces.begin() + from, faces.begin() + to};
}

// The faces whose loop or segment id is in the rule's range and on its every-nth grid, grouped by id in order of first
// appearance.
Faces PickIds(const SuperMeshData& mesh, const Faces& faces, const Setting& rule) {
	const auto idOf = [&](int face) { return IdOf(mesh.faces[face], rule.selectionType); };
	int highest = 0;
	for (int face : faces) highest = std::max(highest, idOf(face));

	std::vector<int> ids;
	for (int face : faces) {
		const int id = idOf(face), offset = id - rule.rangeStart;
		if (id < 0 || offset < 0 || offset >= rule.rangeCount) continue;
		// With everyNth 3 and startMod 1, offsets 1, 4 and 7 pass; an everyNth of 0 lets every
		// offset pass.
		if (rule.everyNth != 0 && (offset - rule.startMod) % rule.everyNth != 0) continue;
		// The range is tested before mirroring: with a highest ID of 9, IDs 0 and 1 stand for 9
		// and 8.
		const int wanted = rule.startFromBack ? highest - id : id;
		if (std::ranges::find(ids, wanted) == ids.end()) ids.push_back(wanted);
	}
	Faces picked;
	for (int id : ids)
		std::ranges::copy_if(faces, std::back_inserter(picked), [&](int face) { return idOf(face) == id; });
	return picked;
}

Faces GetSelectionByRules(const SuperMeshData& mesh, const Setting& rule) {
	Faces faces;
	// Removed faces are left out first, so they take up no position in a FaceIndex range.
	for (int i = 0; i < int(mesh.faces.size()); i++)
		if (mesh.faces[i].kind != SuperFace::Kind::Removed && IsOfKind(mesh.faces[i], rule.polygonMode))
			faces.push_back(i);
	switch (rule.selectionType) {
	case Setting::SelectionType::FaceIndex: return PickRange(faces, rule);
	case Setting::SelectionType::ExtrusionLoop:
	case Setting::SelectionType::ExtrusionSegment:
	case Setting::SelectionType::BevelSegment: return PickIds(mesh, faces, rule);
	default: return faces;
	}
}

void Combine(Setting::MergeMode mode, const Faces& from, DictionaryList<int>& to) {
	switch (mode) {
	case Setting::MergeMode::Add: to.AppendFromList(from); break;
	case Setting::MergeMode::Sub:
		for (int face : from) to.Remove(face);
		break;
	case Setting::MergeMode::And:
		// Walks a copy, as Remove changes the list.
		for (int face : Faces(to.begin(), to.end()))
			if (std::ranges::find(from, face) == from.end()) to.Remove(face);
		break;
	}
}

// Evaluates a rule together with the child rules that follow it.
Faces ProcessRange(const SuperMeshData& mesh, std::span<const Setting> group) {
	DictionaryList<int> selection(100);
	for (const Setting& rule : group) {
		if (rule.imDebugMode == Setting::DebugMode::Muted) continue;
		const bool isHead = &rule == group.data();
		// The head is always added, since Sub or And would leave an empty selection empty. Its own
		// merge mode is applied in ProcessSelection, to the group as a whole.
		Combine(isHead ? Setting::MergeMode::Add : rule.mergeMode, GetSelectionByRules(mesh, rule), selection);
	}
	return selection.GetRawList();
}
} // namespace

std::vector<int> ProcessSelection(const SuperMeshData& mesh, const std::vector<SelectionSetting>& rules) {
	const auto solo = std::ranges::find(rules, Setting::DebugMode::Solo, &Setting::imDebugMode);
	// A solo rule counts alone, without its children or merge mode.
	if (solo != rules.end()) return GetSelectionByRules(mesh, *solo);

	std::vector<std::span<const Setting>> groups;
	for (auto rule = rules.begin(); rule != rules.end(); ++rule) {
		// A muted head takes its children with it, as they are reached only through its group.
		if (rule->childMode || rule->imDebugMode == Setting::DebugMode::Muted) continue;
		const std::span group(rule, std::find_if(rule + 1, rules.end(), [](const Setting& s) { return !s.childMode; }));
		// GroupSolo drops the groups before it and ends the search; Here keeps them and ends it.
		if (rule->imDebugMode == Setting::DebugMode::GroupSolo) groups.clear();
		groups.push_back(group);
		if (rule->imDebugMode == Setting::DebugMode::GroupSolo || rule->imDebugMode == Setting::DebugMode::Here) break;
	}
	DictionaryList<int> selection;
	for (const auto& group : groups) {
		const bool isFirst = &group == groups.data();
		Combine(isFirst ? Setting::MergeMode::Add : group[0].mergeMode, ProcessRange(mesh, group), selection);
	}
	return selection.GetRawList();
}
