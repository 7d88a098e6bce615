#pragma once

#include "engine/base/Math.h"

#include <optional>
#include <vector>

namespace Kalman {
// A dense matrix of doubles, of any size. Elements are addressed as (column, row) and stored row by row. Shapes aren't
// compared: reading past an operand's data throws std::out_of_range.
class Matrix {
public:
	Matrix() = default;
	Matrix(int columns, int rows) { Resize(columns, rows); }
	Matrix(int columns, int rows, std::vector<double> elements); // row by row
	static Matrix MakeIdentity(int rank) { return {rank, rank}; }
	// The identity plus the cross-product terms of `w`: approximately a rotation by a small angle.
	static Matrix Cross_skew(Vec3 w);
	// The rotation that looks along `eye`. Element (i, j) is row i, column j of the engine's matrix.
	static Matrix LookAt(Vec3 eye);

	int Columns() const { return m_c; }
	int Rows() const { return m_r; }
	// A new shape resets the elements: to the identity if it is square, otherwise to zero.
	void Resize(int columns, int rows);

	double& operator()(int x, int y) { return Data.at(x + y * m_c); }
	double operator()(int x, int y) const { return Data.at(x + y * m_c); }
	double Trace(int index) const { return (*this)(index, index); } // one element of the diagonal

	void Zero();
	void SetIdentity(); // leaves a non-square matrix unchanged
	bool IsIdentity() const;
	double Determinant() const; // 0 unless the matrix is square and at most 3 x 3

	bool operator==(const Matrix&) const = default;
	Matrix& operator+=(const Matrix& other);
	Matrix& operator-=(const Matrix& other);
	Matrix& operator*=(const Matrix& other);
	// These apply to every element.
	Matrix& operator+=(double scalar);
	Matrix& operator-=(double scalar) { return *this += -scalar; }
	Matrix& operator*=(double scalar);

	std::vector<double> Data;

private:
	int m_c = 0, m_r = 0;
};

inline Matrix operator+(Matrix a, const Matrix& b) { return a += b; }
inline Matrix operator-(Matrix a, const Matrix& b) { return a -= b; }
inline Matrix operator+(Matrix a, double scalar) { return a += scalar; }
inline Matrix operator-(Matrix a, double scalar) { return a -= scalar; }
inline Matrix operator*(Matrix a, double scalar) { return a *= scalar; }
Matrix operator*(const Matrix& a, const Matrix& b); // if the inner sizes differ, the smaller one counts
Matrix operator*(const Matrix& a, Vec3 column);

Matrix Transpose(const Matrix& m);
inline Matrix MultiplyABAT(const Matrix& a, const Matrix& b) { return a * b * Transpose(a); }
std::optional<Matrix> Invert(const Matrix& m); // nullopt if Determinant() is 0
} // namespace Kalman
