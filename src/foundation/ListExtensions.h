#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <utility>
#include <vector>

#include "engine/core/Random.h"
#include "foundation/ZORCardShuffleRandomGenerator.h"

// Small operations on lists and arrays. A list is anything with an index and a size.
namespace ZOR::ListExtensions {

template <class List>
using Element = std::remove_cvref_t<decltype(std::declval<List&>()[0])>;

// Shuffles cards. The same seed must always give the same order, since players know deals by their numbers.
template <class List>
void Shuffle(List& list, ZORCardShuffleRandomGenerator& argRNG) {
  const int32_t count = static_cast<int32_t>(std::size(list));
  for (int32_t i = 0; i < count; ++i) {
    const int32_t j = i + argRNG.GetNext() % (count - i);
    if (j != i) std::swap(list[i], list[j]);
  }
}
template <class List>
void Shuffle(List& list, int32_t argSeed) {
  ZORCardShuffleRandomGenerator generator(argSeed);
  Shuffle(list, generator);
}
template <class List>
void Shuffle(List& list) {
  Shuffle(list, engine::Random::General().Next());
}

// Draws a random number for each element and sorts the elements by these numbers.
template <class List>
void SortShuffle(List& list, engine::Random& argRNG = engine::Random::General()) {
  std::vector<std::pair<int32_t, Element<List>>> keyed;
  keyed.reserve(std::size(list));
  for (auto& element : list) keyed.emplace_back(argRNG.Next(), std::move(element));
  std::stable_sort(keyed.begin(), keyed.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  for (size_t i = 0; i < keyed.size(); ++i) list[i] = std::move(keyed[i].second);
}
template <class List>
void SortShuffle(List& list, int32_t argSeed) {
  engine::Random generator(argSeed);
  SortShuffle(list, generator);
}

// Returns an empty element if the list is empty.
template <class List>
Element<List> SelectRandom(const List& list, engine::Random& argRNG = engine::Random::General()) {
  if (std::empty(list)) return {};
  return list[argRNG.Next(0, static_cast<int32_t>(std::size(list)))];
}
template <class List>
Element<List> SelectRandom(const List& list, int32_t argSeed) {
  engine::Random generator(argSeed);
  return SelectRandom(list, generator);
}

template <class List>
Element<List> GetIndexOrDefault(const List& list, int64_t argIndex, Element<List> argDefault = {}) {
  return argIndex >= 0 && argIndex < std::ssize(list) ? list[argIndex] : std::move(argDefault);
}
template <class List>
Element<List> GetFirstOrDefault(const List& list, Element<List> argDefault = {}) {
  return GetIndexOrDefault(list, 0, std::move(argDefault));
}
template <class List>
Element<List> GetLastOrDefault(const List& list, Element<List> argDefault = {}) {
  return GetIndexOrDefault(list, std::ssize(list) - 1, std::move(argDefault));
}

// Up to argCount elements from an index on, as a new list.
template <class List>
std::vector<Element<List>> GetSubRange(const List& list, int64_t argStartingIndex, int64_t argCount) {
  const int64_t size = std::ssize(list);
  const int64_t first = std::clamp<int64_t>(argStartingIndex, 0, size);
  const int64_t count = std::clamp<int64_t>(argCount, 0, size - first);
  return {std::begin(list) + first, std::begin(list) + first + count};
}
template <class T, class List>
void AddRange(std::vector<T>& argDestList, int64_t argStartIndex, int64_t argCount, const List& argSrcList) {
  for (auto& element : GetSubRange(argSrcList, argStartIndex, argCount)) argDestList.push_back(std::move(element));
}

// For each element of argRangeToRemove, removes one equal element from the list.
template <class T, class List>
void RemoveAll(std::vector<T>& list, const List& argRangeToRemove) {
  for (const auto& element : argRangeToRemove) {
    const auto found = std::find(list.begin(), list.end(), element);
    if (found != list.end()) list.erase(found);
  }
}

void LogSwapOutOfRange(int64_t argFirstIndex, int64_t argSecondIndex);

template <class List>
void Swap(List& list, int64_t argFirstIndex, int64_t argSecondIndex) {
  const int64_t size = std::ssize(list);
  if (std::min(argFirstIndex, argSecondIndex) < 0 || std::max(argFirstIndex, argSecondIndex) >= size) {
    LogSwapOutOfRange(argFirstIndex, argSecondIndex);
    return;
  }
  std::swap(list[argFirstIndex], list[argSecondIndex]);
}

}  // namespace ZOR::ListExtensions
