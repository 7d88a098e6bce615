// Owns or borrows an engine mesh, and uploads the streams of a MeshData into it.
#pragma once

#include "engine/render/Mesh.h"

class MeshData;

class MeshHelper {
public:
	// The streams to upload. Colors, UVs3 and DelayUpload are accepted but have no effect.
	enum DataFlags {
		Indices = 1,
		Verts = 2,
		Normals = 4,
		Colors = 8,
		Tangents = 16,
		UVs = 32,
		UVs2 = 64,
		UVs3 = 128,
		Weights = 256,
		Poses = 512,
		Bounds = 1024,
		UploadMesh = 2048,
		DelayUpload = 4096,
		MarkUnreadable = 8192, // with UploadMesh: frees the CPU copy after the upload
		I_V_UV = Indices | Verts | UVs,
		I_V_C = Indices | Verts | Colors,
		I_V_T_UV = Indices | Verts | Tangents | UVs,
		I_V_N_T_UV = Indices | Verts | Normals | Tangents | UVs
	};
	static constexpr bool hasFlag(int options, int flag) { return (options & flag) == flag; }

	~MeshHelper() { Clear(); }
	MeshHelper() = default;
	MeshHelper(const MeshHelper&) = delete;

	const Ref<Mesh>& GetMesh();          // creates one if needed
	void SetMesh(const Ref<Mesh>& mesh); // borrows it
	void Clear();

	// With null data, only MarkUnreadable has an effect.
	void SetFrom(const MeshData* data, int flags);

	float customStoredValue_HalfStreakAngle = 0; // used by FlareGenerator

private:
	Ref<Mesh> mesh_;
	bool freeOnClean_ = true;
};
