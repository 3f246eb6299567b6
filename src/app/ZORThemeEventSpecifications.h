#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

enum class Month : int32_t {
  January = 1,
  February,
  March,
  April,
  May,
  June,
  July,
  August,
  September,
  October,
  November,
  December,
};
constexpr auto NamesOf(Month) {
  using E = Month;
  return engine::Names<E>({{"January", E::January},
                           {"February", E::February},
                           {"March", E::March},
                           {"April", E::April},
                           {"May", E::May},
                           {"June", E::June},
                           {"July", E::July},
                           {"August", E::August},
                           {"September", E::September},
                           {"October", E::October},
                           {"November", E::November},
                           {"December", E::December}});
}

// A season of the year and its looks. The season includes its first and last day, and may go past New Year.
struct ZORThemeEventSpecification {
  std::string title;  // unique, since it is part of a saved key
  Month startMonth = Month::January;
  int32_t startDay = 1;
  Month endMonth = Month::January;
  int32_t endDay = 1;
  int32_t backgroundCustomizationId = 0;
  int32_t cardBackCustomizationId = 0;
  std::string messageBoxImage;
  LocString messageBoxTextKey;          // "{0}" stands for the app's name
  std::string messageBoxShowEventName;  // the season's name in analytics

  void Fields(engine::FieldVisitor& fields);
};

class ZORThemeEventSpecifications final : public engine::Definition {
 public:
  std::vector<ZORThemeEventSpecification> themeEventSpecifications;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
