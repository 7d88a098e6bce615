// A calendar date and time, in separate fields as save files store it. Year 0 means unset.
#pragma once

#include <cstdint>

struct KeshDateTime {
	int32_t year = 0, month = 0, day = 0;
	int32_t hour = 0, minute = 0, second = 0, ms = 0;
	int32_t creationCounter = 0; // saved, but never compared

	static KeshDateTime Zero();
	static KeshDateTime NowUTC();
	static KeshDateTime FromSystemTime(int64_t msSince1970);
	void SetFromSystemTime(int64_t msSince1970) { *this = FromSystemTime(msSince1970); }

	// Both drop the milliseconds and accept negative amounts. An invalid date, as from a damaged file, becomes unset.
	void AddTime(int hours, int minutes);
	// Does nothing if the result would fall on an earlier day.
	void SubtractHours_Clamp2SameDay(int hours);

	// Also true of a date more than a day ahead: the computer's clock was wrong when it was stored.
	bool IsUnset() const;
	bool IsNewerDateThan(const KeshDateTime& than) const;
	bool IsNewerDateTimeThan(const KeshDateTime& than) const;
	bool IsSameDate(const KeshDateTime& than) const;
	bool IsDifferentDate(const KeshDateTime& than) const { return !IsSameDate(than); }

	// Whether that much time has passed since this date. True if it is unset.
	bool HasEnoughTimePassed(int hours, int minutes) const;
};
