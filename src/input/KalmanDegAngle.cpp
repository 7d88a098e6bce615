#include "input/KalmanDegAngle.h"

#include <initializer_list>

void KalmanDegAngle::start(double newAngle) {
	angle = newAngle;
	bias = 0;
	P[0][0] = P[0][1] = P[1][0] = P[1][1] = 0;
}

double KalmanDegAngle::getAngle(double newAngle, double newRate, double dt) {
	rate = newRate - bias;
	angle += dt * rate;
	P[0][0] += dt * (dt * P[1][1] - P[0][1] - P[1][0] + Q_angle);
	P[0][1] -= dt * P[1][1];
	P[1][0] -= dt * P[1][1];
	P[1][1] += Q_bias * dt;

	S = P[0][0] + R_measure;
	const double gain[2] = {S == 0 ? 1 : P[0][0] / S, S == 0 ? 0 : P[1][0] / S}; // without noise, the measurement wins
	y = newAngle - angle;
	angle += gain[0] * y;
	bias += gain[1] * y;

	const double p00 = P[0][0], p01 = P[0][1];
	P[0][0] -= gain[0] * p00;
	P[0][1] -= gain[0] * p01;
	P[1][0] -= gain[1] * p00;
	P[1][1] -= gain[1] * p01;
	return angle;
}

void KalmanDegAngleVector::Start(Vec3D start) {
	prev = start;
	X.start(start.x);
	Y.start(start.y);
	Z.start(start.z);
}

void KalmanDegAngleVector::Setup(double angleNoise, double biasNoise, double measureNoise) {
	for (KalmanDegAngle* filter : {&X, &Y, &Z}) {
		filter->Q_angle = angleNoise;
		filter->Q_bias = biasNoise;
		filter->R_measure = measureNoise;
	}
}

Vec3D KalmanDegAngleVector::Update(Vec3D now, double deltaTime) {
	if (empty) {
		empty = false;
		Start(now);
		return now;
	}
	// The rate input is the offset back to the last output, not divided by time, which damps jumps further.
	prev.x = X.getAngle(now.x, prev.x - now.x, deltaTime);
	prev.y = Y.getAngle(now.y, prev.y - now.y, deltaTime);
	prev.z = Z.getAngle(now.z, prev.z - now.z, deltaTime);
	return prev;
}
