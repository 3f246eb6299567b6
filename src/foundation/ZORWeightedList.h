#pragma once

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"

namespace ZOR {

class ZAVIWeightedItem {
 public:
  virtual ~ZAVIWeightedItem() = default;
  virtual int32_t weight() const = 0;
};

// Gives a value a weight, so that a ZORWeightedList can hold the value.
template <class T>
class ZORWeightedContainer {
 public:
  T item{};

  int32_t weight() const { return _weight; }
  void weight(int32_t weight) { _weight = weight; }
  void Fields(engine::FieldVisitor& fields) {
    fields("weight", _weight);
    fields("item", item);
  }

 private:
  int32_t _weight = 0;
};

// A vector from which random items are drawn. An item with a higher weight() is drawn more often. T is a class with a
// weight(), or a pointer to one.
template <class T>
class ZORWeightedList : public std::vector<T> {
 public:
  using std::vector<T>::vector;
  ZORWeightedList() = default;
  explicit ZORWeightedList(std::vector<T> argItems) : std::vector<T>(std::move(argItems)) {}

  // An empty item when there is none to choose from, and the first item when all weights are 0. Throws when the sum of
  // the weights is negative.
  T GetRandomItem(const std::vector<T>& argExcludedItems = {}) const {
    return GetRandomItem(engine::Random::General(), argExcludedItems);
  }
  // The same seed always gives the same item.
  T GetRandomItem(int32_t argRNGSeed, const std::vector<T>& argExcludedItems = {}) const {
    engine::Random generator(argRNGSeed);
    return GetRandomItem(generator, argExcludedItems);
  }
  T GetRandomItem(engine::Random& argRNG, const std::vector<T>& argExcludedItems = {}) const {
    std::vector<T> candidates = *this;
    for (const T& excluded : argExcludedItems) {
      const auto found = std::find(candidates.begin(), candidates.end(), excluded);
      if (found != candidates.end()) candidates.erase(found);
    }
    if (candidates.empty()) return {};

    int32_t total = 0;
    for (const T& candidate : candidates) total = engine::WrapAdd(total, WeightOf(candidate));
    if (total < 0) throw std::out_of_range("The weights of a list are negative together");
    int32_t draw = argRNG.Next(0, total);
    for (const T& candidate : candidates) {
      const int32_t weight = WeightOf(candidate);
      if (draw < weight) return candidate;
      draw -= weight;
    }
    return candidates.front();
  }

 private:
  static int32_t WeightOf(const T& item) {
    if constexpr (requires { item->weight(); }) {
      return item->weight();
    } else {
      return item.weight();
    }
  }
};

}  // namespace ZOR
