#include "foundation/ArrayExtensions.h"

#include <numeric>
#include <unordered_map>
#include <vector>

#include "engine/core/PerGame.h"

namespace ZOR::ArrayExtensions {
namespace {

struct GetNextRandomElement_ArrayData {
  std::vector<size_t> shuffledIndices;
  size_t currentIndex = 0;
};

engine::PerGame<std::unordered_map<const void*, GetNextRandomElement_ArrayData>> getNextRandomElementArrayDataTable;

}  // namespace

size_t NextRandomIndex(const void* array, size_t size, OnRestart onRestart, bool argResetData) {
  GetNextRandomElement_ArrayData& data = (*getNextRandomElementArrayDataTable)[array];
  // A different size means that the array has changed, or that another array now lies at the same address. The elements
  // are then shuffled anew.
  if (argResetData || data.shuffledIndices.size() != size) {
    data.shuffledIndices.resize(size);
    std::iota(data.shuffledIndices.begin(), data.shuffledIndices.end(), size_t{0});
    ListExtensions::Shuffle(data.shuffledIndices);
    data.currentIndex = 0;
  }
  const size_t index = data.shuffledIndices[data.currentIndex++];
  if (data.currentIndex == size) {
    data.currentIndex = 0;
    if (onRestart == OnRestart::Reshuffle) {
      ListExtensions::Shuffle(data.shuffledIndices);
      if (data.shuffledIndices.front() == index) std::swap(data.shuffledIndices.front(), data.shuffledIndices.back());
    }
  }
  return index;
}

}  // namespace ZOR::ArrayExtensions
