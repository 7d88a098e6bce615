#include "extras/math/Matrix.h"

#include <algorithm>

namespace Kalman {
// The signed minor of element (x, y) of a square matrix.
static double Cofactor(const Matrix& m, int x, int y) {
	const int size = m.Rows() - 1;
	if (size == 0) return 1;
	Matrix rest(size, size);
	for (int row = 0; row < size; row++)
		for (int column = 0; column < size; column++)
			rest(column, row) = m(column < x ? column : column + 1, row < y ? row : row + 1);
	return (x + y) % 2 == 0 ? rest.Determinant() : -rest.Determinant();
}

Matrix::Matrix(int columns, int rows, std::vector<double> elements)
	: Data(std::move(elements)), m_c(columns), m_r(rows) {}

Matrix Matrix::Cross_skew(Vec3 w) { return {3, 3, {1, w.z, -w.y, -w.z, 1, w.x, w.y, -w.x, 1}}; }

Matrix Matrix::LookAt(Vec3 eye) {
	const Mat4 transform = Trs({}, LookRotation(eye), Vec3::One);
	Matrix rotation(3, 3);
	for (int i = 0; i < 3; i++)
		for (int j = 0; j < 3; j++) rotation(i, j) = transform(i, j);
	return rotation;
}

void Matrix::Resize(int columns, int rows) {
	if (columns == m_c && rows == m_r) return;
	Data.assign(size_t(columns) * rows, 0);
	m_c = columns;
	m_r = rows;
	SetIdentity();
}

void Matrix::Zero() { std::ranges::fill(Data, 0); }

void Matrix::SetIdentity() {
	if (m_c != m_r) return;
	Zero();
	for (int i = 0; i < m_c; i++) (*this)(i, i) = 1;
}

bool Matrix::IsIdentity() const { return *this == MakeIdentity(m_c); }

double Matrix::Determinant() const {
	if (m_c != m_r || m_c > 3) return 0;
	double sum = 0;
	for (int y = 0; y < m_r; y++) sum += (*this)(0, y) * Cofactor(*this, 0, y);
	return sum;
}

Matrix& Matrix::operator+=(const Matrix& other) {
	for (size_t i = 0; i < Data.size(); i++) Data[i] += other.Data.at(i);
	return *this;
}

Matrix& Matrix::operator-=(const Matrix& other) { return *this += other * -1; }
Matrix& Matrix::operator*=(const Matrix& other) { return *this = *this * other; }

Matrix& Matrix::operator+=(double scalar) {
	for (double& element : Data) element += scalar;
	return *this;
}

Matrix& Matrix::operator*=(double scalar) {
	for (double& element : Data) element *= scalar;
	return *this;
}

Matrix operator*(const Matrix& a, const Matrix& b) {
	Matrix product(b.Columns(), a.Rows());
	product.Zero();
	for (int y = 0; y < product.Rows(); y++)
		for (int x = 0; x < product.Columns(); x++)
			for (int k = 0; k < std::min(a.Columns(), b.Rows()); k++) product(x, y) += a(k, y) * b(x, k);
	return product;
}

Matrix operator*(const Matrix& a, Vec3 column) { return a * Matrix(1, 3, {column.x, column.y, column.z}); }

Matrix Transpose(const Matrix& m) {
	Matrix transposed(m.Rows(), m.Columns());
	for (int y = 0; y < m.Rows(); y++)
		for (int x = 0; x < m.Columns(); x++) transposed(y, x) = m(x, y);
	return transposed;
}

std::optional<Matrix> Invert(const Matrix& m) {
	const double determinant = m.Determinant();
	if (determinant == 0) return std::nullopt;
	Matrix inverse(m.Columns(), m.Rows());
	for (int y = 0; y < m.Rows(); y++)
		for (int x = 0; x < m.Columns(); x++) inverse(y, x) = Cofactor(m, x, y) / determinant;
	return inverse;
}
} // namespace Kalman
