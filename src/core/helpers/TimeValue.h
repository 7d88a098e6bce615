// Small value types that other systems embed: a timer, an optional number and a low-pass filter.
#pragma once

#include "engine/base/Math.h"

#include <bit>

// A timer that is due when its accumulated time reaches `eventAtTime`. A negative current time delays it.
struct TimeValue {
	static constexpr float StopSpeed = 0.001f;
	static constexpr float InfiniteTime = 999999;
	static constexpr float InfiniteEnemy = 100;
	static const TimeValue Never, Immediate, LifeInfinite, HalfSecond, OneSecond, TwoSeconds;

	float eventAtTime = 0;
	float currentTime = 0;
	float speed = 0; // StopSpeed or less stops the timer

	constexpr TimeValue() = default;
	constexpr explicit TimeValue(float eventTime, float speed = 1) : eventAtTime(eventTime), speed(speed) {}
	// Shortens the period with difficulty, down to 0.1 seconds at difficulty 30.
	TimeValue(const TimeValue& from, int difficulty)
		: TimeValue(Lerp(from.eventAtTime, 0.1f, float(difficulty) / 30), from.speed) {}

	void AddTick(float tick) {
		if (speed > StopSpeed) currentTime += speed * tick;
	}
	// Counts up to the due time and stops there. Returns the overshoot.
	float AddTickAndStop(float tick) {
		if (!(currentTime < eventAtTime)) return 0;
		AddTick(tick);
		if (!IfPassed()) return 0;
		const float overshoot = currentTime - eventAtTime;
		currentTime = eventAtTime;
		return overshoot;
	}
	// For periodic use: true once per elapsed period, carrying the overshoot over.
	bool TestAndReset() {
		if (!IfPassed()) return false;
		currentTime -= eventAtTime;
		return true;
	}
	bool AddAndReset(float tick) {
		AddTick(tick);
		return TestAndReset();
	}

	bool IfPassed() const { return eventAtTime <= currentTime; }
	float Percentage() const { return eventAtTime == 0 ? 1 : Clamp01(currentTime / eventAtTime); }
	float CalcLerp() const { return currentTime / eventAtTime; } // neither clamped nor guarded
	float Time() const { return currentTime; }

	void RawAddTime(float tick) { currentTime += tick; } // ignores the speed
	void RawSetTime(float time) { currentTime = time; }
	TimeValue Reset() {
		currentTime = 0;
		return *this;
	}
	// Stops until a new value is assigned.
	TimeValue Invalidate() {
		speed = 0;
		return Reset();
	}
};

inline constexpr TimeValue TimeValue::Never{InfiniteTime, StopSpeed};
inline constexpr TimeValue TimeValue::Immediate{0};
inline constexpr TimeValue TimeValue::LifeInfinite{InfiniteEnemy};
inline constexpr TimeValue TimeValue::HalfSecond{0.5f};
inline constexpr TimeValue TimeValue::OneSecond{1};
inline constexpr TimeValue TimeValue::TwoSeconds{2};

// An optional number. Its 32 bits can be read as an int or as a float.
class OnceValue {
public:
	bool IsInitialized() const { return _initialized; }
	bool HasValue(int& value) const {
		value = iValue();
		return _initialized;
	}
	bool HasValue(float& value) const {
		value = fValue();
		return _initialized;
	}
	int iValue() const { return bits_; }
	float fValue() const { return std::bit_cast<float>(bits_); }
	void Set(int value) {
		bits_ = value;
		_initialized = true;
	}
	void Set(float value) { Set(std::bit_cast<int>(value)); }
	void Reset() { *this = {}; }

private:
	bool _initialized = false;
	int bits_ = 0;
};

// A low-pass filter: each frame moves it a fixed fraction of the remaining distance to the new value.
class LazyValue {
public:
	explicit LazyValue(float speed = 0.05f) : hiPassSpeed(speed) {}
	float Current() const { return currentValue; }
	float NewValue(float v, float frames = 1) { return currentValue += (v - currentValue) * hiPassSpeed * frames; }
	void SetValue(float newValue) { currentValue = newValue; }

private:
	float currentValue = 0;
	float hiPassSpeed;
};
