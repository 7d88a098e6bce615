// Saved records become BSON documents. Which members are stored, under which keys and in which order stands in a table
// beside each record's code (see RecordFields.h), so that files never follow a renamed member.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

// Replaces the contents of `out`; false when the record can't be written.
template<class T> bool ToBson(const T& record, std::vector<uint8_t>& out);

// Overwrites the members that the document holds; keys that the record doesn't know are skipped. False for a damaged
// document or one that doesn't fit: the record is then half read, so read into a new one.
template<class T> bool FromBson(std::span<const uint8_t> document, T& record);
