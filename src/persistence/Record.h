// Converts saved records to and from BSON. Each record has an explicit table of keys (see RecordFields.h), so renaming
// a member never changes the file format.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// Replaces the contents of `out`; false when the record can't be written.
template<class T> bool ToBson(const T& record, std::vector<uint8_t>& out);

// Overwrites the members found in the document and skips unknown keys. Returns false for a damaged document or a type
// mismatch; the record is then partly overwritten, so read into a temporary.
template<class T> bool FromBson(std::span<const uint8_t> document, T& record);
