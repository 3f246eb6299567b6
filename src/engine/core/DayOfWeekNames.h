#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"

namespace engine {

// The names that files use for days.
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
