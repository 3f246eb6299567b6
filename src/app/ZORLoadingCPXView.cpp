#include "app/ZORLoadingCPXView.h"

#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_COMPONENT(ZORLoadingCPXView)

namespace {

constexpr const char* NEXT_AVATAR_FILENAME = "LoadingScreen_nextAvatarFileName";
constexpr const char* NEXT_ASSETBUNDLE_PATH = "LoadingScreen_nextAssetBundlePath";

engine::PerGame<bool> wasSeen;

engine::DateTime FreshInstallOf(const ZORLoadingCPXDataStoreAccess::BurstContainer& container) {
  engine::DateTime date;
  engine::DateTime::FromBinary(container.rawFreshInstall, date);
  return date;
}

}  // namespace

bool ZORLoadingCPXView::HasViewBeenSeen() {
  return *wasSeen;
}

void ZORLoadingCPXView::SetNextAvatar(const std::string& fileName, const std::string& assetBundlePath) {
  engine::Preferences::SetString(NEXT_AVATAR_FILENAME, fileName);
  engine::Preferences::SetString(NEXT_ASSETBUNDLE_PATH, assetBundlePath);
}

const ZORLoadingCPXView::Access::BurstData* ZORLoadingCPXView::FindMostRelevantBurst(
    const std::vector<Access::BurstData>& bursts) {
  const engine::DateTime now = engine::Clock::Now();
  const Access::BurstData* earliest = nullptr;
  for (const Access::BurstData& burst : bursts) {
    const bool isActive = burst.dateStart() <= now && now < burst.dateEnd();
    if (isActive && (!earliest || burst.dateStart() < earliest->dateStart())) earliest = &burst;
  }
  return earliest;
}

engine::Ref<ZORLoadingViewBase> ZORLoadingCPXView::ShowView(engine::Ref<engine::Transform> parent) {
  if (!Access::GetIsAllowed()) return nullptr;
  const Access::BurstContainer container = Access::GetCurrentBursts();
  const Access::BurstData* const burst = FindMostRelevantBurst(container.currentBursts);
  const bool isNewPlayer = (engine::Clock::Now() - FreshInstallOf(container)).totalDays() < 1.0;
  if (!burst || isNewPlayer || burst->burstAppTitle.empty() || ZORUtil::ApplicationInstalled(burst->androidBundleId)) {
    return nullptr;
  }
  const engine::Ref<ZORLoadingCPXView> view = engine::Instantiate(engine::Ref<ZORLoadingCPXView>(this), parent);
  *wasSeen = true;
  bool isWhole = false;
  engine::Guard("A promotion on the loading screen", [&] { isWhole = view->Populate(container.hostAppTitle, *burst); });
  if (isWhole) return view;
  view->object()->Destroy();
  return nullptr;
}

bool ZORLoadingCPXView::Populate(const std::string& hostTitle, const Access::BurstData& burst) {
  promotion = ZORFileAssetLoader::LoadTexture(burst.iconPath, {});
  if (!promotion) return false;
  textDescription->text(engine::Format("Like {0}?\nTry <b>{1}</b>!", hostTitle, burst.burstAppTitle));
  rawImage->texture(promotion.asset());
  ShowAvatar();
  timeSinceCPXViewShown = engine::Clock::realtimeSinceStartup();
  return true;
}

void ZORLoadingCPXView::ShowAvatar() {
  if (!rawAvatarImage) return;
  avatar = GetAvatarTextureFromAssetBundle();
  const std::shared_ptr<engine::Texture> picture = avatar ? avatar.asset() : defaultAvatarTexture;
  if (picture) {
    rawAvatarImage->texture(picture);
  } else {
    rawAvatarImage->object()->SetActive(false);
  }
}

ZORAsset<engine::Texture> ZORLoadingCPXView::GetAvatarTextureFromAssetBundle() const {
  const std::string fileName = engine::Preferences::GetString(NEXT_AVATAR_FILENAME);
  const std::string bundle = engine::Preferences::GetString(NEXT_ASSETBUNDLE_PATH);
  if (!fileName.empty() && !bundle.empty()) {
    if (auto chosen = ZORAssetBundleAssetLoader::LoadAsset<engine::Texture>(bundle, fileName)) return chosen;
  }
  if (avatarAssetDefinitions.empty()) return {};
  const int32_t count = static_cast<int32_t>(avatarAssetDefinitions.size());
  const AvatarAssetDefinition& any = avatarAssetDefinitions[engine::Random::General().Next(0, count)];
  return ZORAssetBundleAssetLoader::LoadAsset<engine::Texture>(any.assetBundleName, any.fileName);
}

bool ZORLoadingCPXView::ShouldDismissView() const {
  return engine::Clock::realtimeSinceStartup() - timeSinceCPXViewShown > MINIMUM_CPX_VIEW_TIME;
}

void ZORLoadingCPXView::AvatarAssetDefinition::Fields(engine::FieldVisitor& fields) {
  fields("fileName", fileName);
  fields("assetBundleName", assetBundleName);
}

void ZORLoadingCPXView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("textDescription", textDescription);
  fields.Needs("rawImage", rawImage);
  fields("rawAvatarImage", rawAvatarImage);
  fields("defaultAvatarTexture", defaultAvatarTexture);
  fields("avatarAssetDefinitions", avatarAssetDefinitions);
}

}  // namespace ZOR
