// Names for the powers of a thousand.
#pragma once

#include <string_view>

namespace BigValues {
// clang-format off
enum class ValuePrefix { // the value is the power of 1000
	Hundreths, Thousands_K, Millions_M, Billion_B, Trillion_T, Quadrillion_q_aa, Quintillion_Q_bb, Sextillion_s_cc,
	Septillion_S_dd, Octillion_O_ee, Nonillion_N_ff, Decillion_d_gg, Undecillion_U_hh, Duodecillion_D_ii,
	Tredecillion_KD_jj, Quattuordecillion_MD_kk, Quindecillion_BD_ll, Sexdecillion_TD_mm, Septdecillion_qD_nn,
	Octodecillion_oo_QD_oo, Novemdecillion_sD_pp, Vigintillion_SD_qq, Unvgintillion_UV_rr, Duovigintillion_DV_ss,
	Trevigintillion_TV_tt, Quottuorvigintillion_qV_uu, Quinvigintillion_QV_vv, Sexvigintillion_sV_ww,
	Septvigintillion_SV_xx, Octovigintillion_OV_yy, Novemvigintillion_NV_zz, Trigintillion, Untrigintillion,
	Duotrigintillion, Tretrigintillion, Quattuortrigintillion, Quintrigintillion, Sextrigintillion, Septtrigintillion,
	Octotrigintillion, Novemtrigintillion, Quadragintillion, Unquadragintillion, Duoquadragintillion,
	Trequadragintillion, Quattuorquadragintillion, Quinquadragintillion, Sexquadragintillion, Septquadragintillion,
	Octoquadragintillion, Novemquadragintillion, Quinquagintillion, Unquinquagintillion, Duoquinquagintillion,
	Trequinquagintillion, Quattuorquinquagintillion, Quinquinquagintillion, Sexquinquagintillion,
	Septquinquagintillion, Octoquinquagintillion, Novemquinquagintillion, Sexagintillion, Unsexagintillion,
	Duosexagintillion, Tresexagintillion, Quattuorsexagintillion, Quinsexagintillion, Sexsexagintillion,
	Septsexagintillion, Octosexagintillion, Novemsexagintillion, Septuagintillion, Unseptuagintillion,
	Duoseptuagintillion, Treseptuagintillion, Quattuorseptuagintillion, Quinseptuagintillion, Sexseptuagintillion,
	Septseptuagintillion, Octoseptuagintillion, Novemseptuagintillion, Octogintillion, Unoctogintillion,
	Duooctogintillion, Treoctogintillion, Quattuoroctogintillion, Quinoctogintillion, Sexoctogintillion,
	Septoctogintillion, Octooctogintillion, Novemoctogintillion, Nonagintillion, Unnonagintillion, Duononagintillion,
	Trenonagintillion, Quattuornonagintillion, Quinnonagintillion, Sexnonagintillion, Septnonagintillion,
	Octononagintillion, Novemnonagintillion, Centillion, Mechya_XX_xx
};
// clang-format on

struct PrefixDef {
	ValuePrefix id{};
	std::string_view realName, realShortName, fakeShortName;
	int realDecimals = 0, chDecimals = 0, ttDecimals = 0, digits = 0;
};

// No prefix has a definition in this game, so the result is always empty.
constexpr PrefixDef GetPrefixDef(ValuePrefix) { return {}; }
} // namespace BigValues
