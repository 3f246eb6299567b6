#include "events/core/ZORSupplyEventInstance.h"

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {
namespace {

constexpr std::string_view ENGAGED_KEY = "engagedWithEventStartedPrompt";

}  // namespace

void ZORSupplyEventInstance::ResetEventProgress() {
  ZOREventInstance::ResetEventProgress();
  engagedWithEventStartedPrompt = false;
}

void ZORSupplyEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventInstance::SaveMyData(writer);
  writer.SetBool(ENGAGED_KEY, engagedWithEventStartedPrompt);
}

void ZORSupplyEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventInstance::LoadMyData(reader);
  engagedWithEventStartedPrompt = reader.GetBool(ENGAGED_KEY, false);
}

}  // namespace ZOR
