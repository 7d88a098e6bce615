#pragma once

#include "math/Vec3D.h"

// A Kalman filter for one angle and the bias of its rate. Angles don't wrap at 360.
struct KalmanDegAngle {
	// Variances.
	double Q_angle = 0.001;
	double Q_bias = 0.003;
	double R_measure = 0.03;

	double angle = 0, bias = 0, rate = 0;
	double y = 0, S = 0; // the last innovation and its variance
	double P[2][2] = {}; // error covariance

	void start(double angle);
	double getAngle(double newAngle, double newRate, double dt);
};

// One filter per axis. The first sample passes through unfiltered.
class KalmanDegAngleVector {
public:
	Vec3D Current() const { return prev; }
	void Start(Vec3D start);
	void Setup(double angleNoise, double biasNoise, double measureNoise);
	Vec3D settings() const { return {X.Q_angle, X.Q_bias, X.R_measure}; }
	Vec3D Update(Vec3D now, double deltaTime);

private:
	KalmanDegAngle X, Y, Z;
	Vec3D prev;
	bool empty = true;
};
