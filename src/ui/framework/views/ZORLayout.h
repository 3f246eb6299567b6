#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "engine/scene/Fields.h"

namespace ZOR {

enum class ZORLayoutDevices : int32_t { Any = -1, Phone = 1, Tablet = 2 };
enum class ZORLayoutOrientations : int32_t { Any = -1, Portrait = 1, Landscape = 2 };
enum class ZORLayoutAspectRatios : int32_t { Any = -1, FourThree = 1, SixteenNine = 2 };
enum class ZORLayoutPlatforms : int32_t { Any = -1, iOS = 1, Android = 2 };

constexpr auto NamesOf(ZORLayoutDevices) {
  using E = ZORLayoutDevices;
  return engine::Names<E>({{"Any", E::Any}, {"Phone", E::Phone}, {"Tablet", E::Tablet}});
}
constexpr auto NamesOf(ZORLayoutOrientations) {
  using E = ZORLayoutOrientations;
  return engine::Names<E>({{"Any", E::Any}, {"Portrait", E::Portrait}, {"Landscape", E::Landscape}});
}
constexpr auto NamesOf(ZORLayoutAspectRatios) {
  using E = ZORLayoutAspectRatios;
  return engine::Names<E>({{"Any", E::Any}, {"FourThree", E::FourThree}, {"SixteenNine", E::SixteenNine}});
}
constexpr auto NamesOf(ZORLayoutPlatforms) {
  using E = ZORLayoutPlatforms;
  return engine::Names<E>({{"Any", E::Any}, {"iOS", E::iOS}, {"Android", E::Android}});
}

// Describes a device and its screen, or the devices and screens for which something was made. Each field may combine
// several flags.
//
// Files list the flags in any order: layoutType="Phone Landscape". An empty text stands for all devices and screens.
class ZORLayout {
 public:
  using LayoutDevices = ZORLayoutDevices;
  using LayoutOrientations = ZORLayoutOrientations;
  using LayoutAspectRatios = ZORLayoutAspectRatios;
  using LayoutPlatforms = ZORLayoutPlatforms;

  LayoutDevices device = LayoutDevices::Any;
  LayoutOrientations orientation = LayoutOrientations::Any;
  LayoutAspectRatios aspectRatio = LayoutAspectRatios::Any;
  LayoutPlatforms platform = LayoutPlatforms::Any;

  // True when the two values share a flag, or when one of them is Any.
  template <class Flags>
  requires std::is_enum_v<Flags>
  static constexpr bool IsMatch(Flags a, Flags b) {
    const int32_t left = static_cast<int32_t>(a), right = static_cast<int32_t>(b);
    return (left & right) != 0 || left < 0 || right < 0;
  }
  static constexpr bool IsMatch(const ZORLayout& a, const ZORLayout& b) {
    return IsMatch(a.device, b.device) && IsMatch(a.orientation, b.orientation) &&
           IsMatch(a.aspectRatio, b.aspectRatio) && IsMatch(a.platform, b.platform);
  }
  bool IsDeviceMatch(LayoutDevices value) const { return IsMatch(device, value); }
  bool IsOrientationMatch(LayoutOrientations value) const { return IsMatch(orientation, value); }
  bool IsAspectRatioMatch(LayoutAspectRatios value) const { return IsMatch(aspectRatio, value); }
  bool IsPlatformMatch(LayoutPlatforms value) const { return IsMatch(platform, value); }

  // The first element that was made for the given layout, or null.
  template <class Element>
  static engine::Ref<Element> GetEligiblePrefabForLayout(const std::vector<engine::Ref<Element>>& elements,
                                                         const ZORLayout& layout) {
    for (const engine::Ref<Element>& element : elements) {
      if (IsMatch(element->layoutType(), layout)) return element;
    }
    return nullptr;
  }

  bool operator==(const ZORLayout&) const = default;
};

}  // namespace ZOR

template <>
struct engine::FieldText<ZOR::ZORLayout> {
  static bool Parse(std::string_view text, ZOR::ZORLayout& value);
  static std::string Print(const ZOR::ZORLayout& value);
};
