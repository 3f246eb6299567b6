#include "tween/ZORPuppetAnimation.h"

#include "engine/scene/Fields.h"
#include "foundation/DelegateExtensions.h"

namespace ZOR {

void ZORPuppetAnimation::PlayWithExit(std::string_view stateName, engine::Callback<> onCompletion, int32_t layer,
                                      float normalizedTime) {
  PlayWithBoolParameters(stateName, {}, std::move(onCompletion), layer, normalizedTime);
}

void ZORPuppetAnimation::PlayWithBoolParameters(std::string_view stateName, const BoolParameters& setParams,
                                                engine::Callback<> onCompletion, int32_t layer, float normalizedTime) {
  if (puppet) {
    puppet->PlayWithBoolParameters(stateName, setParams, std::move(onCompletion), layer, normalizedTime);
  } else {
    DelegateExtensions::InvokeNullCheck(onCompletion);
  }
}

void ZORPuppetAnimation::PlayWithCustomCallbacks(std::string_view stateName, engine::Callback<> configureCallbacks,
                                                 const BoolParameters& setParams, engine::Callback<> onCompletion,
                                                 int32_t layer, float normalizedTime) {
  if (!puppet) return;
  puppet->PlayWithCustomCallbacks(stateName, std::move(configureCallbacks), setParams, std::move(onCompletion), layer,
                                  normalizedTime);
}

void ZORPuppetAnimation::Fields(engine::FieldVisitor& fields) {
  fields("puppet", puppet);
}

}  // namespace ZOR
