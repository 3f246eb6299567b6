#pragma once

#include <algorithm>
#include <cstdint>
#include <type_traits>

#include "engine/scene/Component.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/widgets/ZORHotSwapBank.h"

namespace ZOR {

// The base of widgets that show one of several variants, for example of a picture. The bank contains the variants.
template <class Bank>
class ZORHotSwapper : public engine::Component {
 public:
  // Shows the variant with this index. When the bank has no such variant, an error is logged and nothing changes.
  virtual void SwapTo(int32_t index) = 0;
  template <class E>
  requires std::is_enum_v<E>
  void SwapTo(E value) { SwapTo(static_cast<int32_t>(value)); }

  engine::Ref<Bank> bank() const { return _bank; }
  // The new bank is used from the next call of SwapTo on.
  void bank(engine::Ref<Bank> bank) {
    if (_bank == bank) return;
    _bank = bank;
    currentHotSwapIndex = std::min(currentHotSwapIndex, bank ? bank->count() : 0);
  }
  int32_t GetCurrentHotSwapImageIndex() const { return currentHotSwapIndex; }

  void Fields(engine::FieldVisitor& fields) override {
    engine::Component::Fields(fields);
    fields("bank", _bank);
  }

 protected:
  bool CanSwapTo(int32_t index) const {
    if (_bank && index >= 0 && index < _bank->count()) return true;
    LogCannotSwapTo(index);
    return false;
  }
  void LogCannotSwapTo(int32_t index) const {
    ZORLogger::LogErrorFormat(
        "{0} can not swap to index {1}. Make sure the index is in range and it is setup for hotswapping!", name(),
        index);
  }

  engine::Ref<Bank> _bank;
  int32_t currentHotSwapIndex = 0;
};

}  // namespace ZOR
