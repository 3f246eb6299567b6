#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "ui/framework/widgets/ZORTextGraphicDefinition.h"

namespace ZOR {

// A list of variants, such as pictures, of which a widget shows one by its index. Several widgets can share a bank.
template <class T>
class ZORHotSwapBank : public engine::Definition {
 public:
  std::vector<T> items;

  void Initialize(size_t size) { items.assign(size, T()); }
  const T& operator[](int32_t index) const { return items[index]; }
  int32_t count() const { return static_cast<int32_t>(items.size()); }

  void Fields(engine::FieldVisitor& fields) override { fields("items", items); }
};

class ZORHotSwapImageBank : public ZORHotSwapBank<std::shared_ptr<engine::Sprite>> {};
class ZORHotSwapTextureBank : public ZORHotSwapBank<std::shared_ptr<engine::Texture>> {};
class ZORHotSwapTextGraphicDefinitionBank : public ZORHotSwapBank<ZORTextGraphicDefinition> {};

// A bank with one variant, such as a picture, for each value of an enumeration. Files use the names of these values:
//
//   <ZORTrophyImageBank Bronze="ui/awards/trophybronze" Silver="ui/awards/trophysilver"/>
template <class Bank, class E>
class ZORTypedHotSwapBank : public Bank {
 public:
  ZORTypedHotSwapBank() { Initialize(); }

  void Initialize() {
    int32_t highest = -1;
    for (const auto& entry : NamesOf(E{})) highest = std::max(highest, static_cast<int32_t>(entry.value));
    Bank::Initialize(highest + 1);
  }
  using Bank::operator[];
  const auto& operator[](E value) const { return Bank::operator[](static_cast<int32_t>(value)); }

  void Fields(engine::FieldVisitor& fields) override {
    for (const auto& entry : NamesOf(E{})) fields(entry.name.data(), this->items[static_cast<size_t>(entry.value)]);
  }
};

template <class E>
using ZORTypedHotSwapImageBank = ZORTypedHotSwapBank<ZORHotSwapImageBank, E>;
template <class E>
using ZORTypedHotSwapTextureBank = ZORTypedHotSwapBank<ZORHotSwapTextureBank, E>;
template <class E>
using ZORTypedHotSwapTextGraphicDefinitionBank = ZORTypedHotSwapBank<ZORHotSwapTextGraphicDefinitionBank, E>;

}  // namespace ZOR
