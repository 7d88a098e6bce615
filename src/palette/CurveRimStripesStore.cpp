#include "palette/CurveRimStripesStore.h"

#include "core/helpers/ExtensionsList.h"
#include "core/helpers/RandomPicks.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "math/ExtensionsAnimationCurve.h"
#include "palette/StoredCurves.h"

#include <array>

DESCRIBE(CurveRimStripesStore,
		 (curveCenterLaser, curveDualLaser, curveDualWide, curveTrippleLaser, curveWall1, curveWall2, curveWall3,
		  curve_Block_Basic, curveThick, curveThick2, curveThick3),
		 ())

namespace {

using enum RimCurve;

struct Profile {
	RimCurve mirrorOf = Last; // Last if it has its own curve
	int lines = 0;            // parallel lines; 0 for asymmetric profiles
	float minWidth = 0.08f;
	int weight = 10;         // for RandomMode::Anykind
	RimCurve flipped = Last; // on the tunnel's other side; Last if it stays the same
};

constexpr std::array<Profile, size_t(Last)> PROFILES = {{
	{.lines = 1, .minWidth = 0.13f},                          // CenterLaser
	{.lines = 2, .minWidth = 0.35f},                          // DualLaser
	{.lines = 2, .minWidth = 0.4f, .weight = 5},              // DualWide
	{.lines = 3, .minWidth = 0.45f, .weight = 0},             // TrippleLaser
	{.minWidth = 0.25f, .flipped = Wall1_Inv},                // Wall1
	{.mirrorOf = Wall1, .minWidth = 0.25f, .flipped = Wall1}, // Wall1_Inv
	{.minWidth = 0.25f, .flipped = Wall2_Inv},                // Wall2
	{.mirrorOf = Wall2, .minWidth = 0.25f, .flipped = Wall2}, // Wall2_Inv
	{.lines = 2, .minWidth = 0.44f},                          // Wall3
	{},                                                       // Block_Basic: has a mirror image, but never flips
	{.mirrorOf = Block_Basic},                                // Block_Basic_Inv
	{.lines = 1},                                             // Thick
	{.lines = 1, .flipped = Thick2_Inv},                      // Thick2
	{.flipped = Thick3_Inv},                                  // Thick3
	{.mirrorOf = Thick2, .flipped = Thick2},                  // Thick2_Inv
	{.mirrorOf = Thick3, .flipped = Thick3},                  // Thick3_Inv
}};

const Profile& Of(RimCurve type) { return PROFILES.at(size_t(type)); }

template<class Condition> std::vector<RimCurve> TypesWhere(Condition condition) {
	std::vector<RimCurve> types;
	for (size_t i = 0; i < PROFILES.size(); ++i) {
		if (condition(PROFILES[i])) types.push_back(RimCurve(i));
	}
	return types;
}

struct Lists {
	std::vector<RimCurve> all = TypesWhere([](const Profile& p) { return p.weight > 0; });
	std::vector<RimCurve> symmetric = TypesWhere([](const Profile& p) { return p.lines > 0; });
	std::vector<RimCurve> singles = TypesWhere([](const Profile& p) { return p.lines == 1; });
	std::vector<int> weights;
	int weightSum = 0;

	Lists() {
		for (const RimCurve type : all) {
			weights.push_back(Of(type).weight);
			weightSum += weights.back();
		}
	}
};

const Lists& AllLists() {
	static const Lists only;
	return only;
}

struct Cache {
	std::vector<Curve> curves;

	Cache() {
		// The described fields are the curves of the profiles that aren't mirrored, in order.
		const std::vector<Curve> stored = StoredCurves<CurveRimStripesStore>();
		auto next = stored.begin();
		for (const Profile& profile : PROFILES) curves.push_back(profile.mirrorOf == Last ? *next++ : Curve());
		for (size_t i = 0; i < curves.size(); ++i) {
			if (PROFILES[i].mirrorOf != Last)
				curves[i] = ExtensionsAnimationCurve::Inverse(curves[size_t(PROFILES[i].mirrorOf)]);
		}
	}
};

} // namespace

const Curve& CurveRimStripesStore::GetCurve(CurveType ct) { return PerApp<Cache>().curves.at(size_t(ct)); }

float CurveRimStripesStore::GetMinWidth(CurveType type) { return Of(type).minWidth; }

bool CurveRimStripesStore::IsSymmetric(CurveType type) { return Of(type).lines > 0; }

RimCurve CurveRimStripesStore::GetFlippedType(CurveType type) {
	return Of(type).flipped == Last ? type : Of(type).flipped;
}

RimCurve CurveRimStripesStore::Random(RandomMode selectionMode) {
	const Lists& lists = AllLists();
	if (selectionMode == RandomMode::Anykind)
		return RandomItemWeighted(lists.all, RandomGenerator::Random_1, lists.weights, lists.weightSum);
	const auto& types = selectionMode == RandomMode::SymmetricSingleLines ? lists.singles : lists.symmetric;
	return ExtensionsList::GetModIndex(types, RandomCurrent::generator().RangeInt1024(RandomGenerator::Visual_2nd));
}

void CurveRimStripesStore::GetAllTypesAsList(std::vector<CurveType>& outList) { outList = AllLists().all; }

RimCurve CurveRimStripesStore::RandomTypeFromListAndRemove(std::vector<CurveType>& available) {
	const int drawn = RandomCurrent::generator().RangeInt1024(RandomGenerator::Visual_2nd);
	if (available.empty()) return CenterLaser;
	const auto picked = available.begin() + drawn % int(available.size());
	const CurveType type = *picked;
	available.erase(picked);
	return type;
}
