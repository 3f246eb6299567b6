#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"

namespace engine {

// For files that name a day.
constexpr auto NamesOf(DayOfWeek) {
  using D = DayOfWeek;
  return Names<D>({{"Sunday", D::Sunday},
                   {"Monday", D::Monday},
                   {"Tuesday", D::Tuesday},
                   {"Wednesday", D::Wednesday},
                   {"Thursday", D::Thursday},
                   {"Friday", D::Friday},
                   {"Saturday", D::Saturday}});
}

}  // namespace engine
