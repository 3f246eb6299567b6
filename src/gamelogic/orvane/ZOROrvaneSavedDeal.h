#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace ZOR::Orvane {

// A deal with its solution, for the Orvane edition of the game, which has no ads. Both texts are stored as bytes.
// This game doesn't use the class.
class ZOROrvaneSavedDeal {
 public:
  ZOROrvaneSavedDeal() = default;
  ZOROrvaneSavedDeal(int32_t id, std::string_view deckString, std::string_view solutionString);

  int32_t id() const { return i; }
  std::string deckString() const { return {d.begin(), d.end()}; }
  std::string solutionString() const { return {s.begin(), s.end()}; }

  void Fields(engine::FieldVisitor& fields);

 private:
  int32_t i = 0;
  std::vector<uint8_t> d;
  std::vector<uint8_t> s;
};

}  // namespace ZOR::Orvane
