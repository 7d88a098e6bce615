// Owns an engine mesh, or borrows one, and sends it the streams of a MeshData.
#pragma once

#include "engine/render/Mesh.h"

class MeshData;

class MeshHelper {
public:
	// What an upload sends. Colors, UVs3 and DelayUpload are accepted and send nothing.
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
		MarkUnreadable = 8192, // with UploadMesh: forget the data once it is uploaded
		I_V_UV = Indices | Verts | UVs,
		I_V_C = Indices | Verts | Colors,
		I_V_T_UV = Indices | Verts | Tangents | UVs,
		I_V_N_T_UV = Indices | Verts | Normals | Tangents | UVs
	};
	static constexpr bool hasFlag(int options, int flag) { return (options & flag) == flag; }

	~MeshHelper() { Clear(); }
	MeshHelper() = default;
	MeshHelper(const MeshHelper&) = delete;

	const Ref<Mesh>& GetMesh();          // a new one when there is none
	void SetMesh(const Ref<Mesh>& mesh); // one that others own
	void Clear();

	// The engine draws what changed; without data only the upload flags count.
	void SetFrom(const MeshData* data, int flags);

	float customStoredValue_HalfStreakAngle = 0; // kept for the owner

private:
	Ref<Mesh> mesh_;
	bool freeOnClean_ = true;
};
