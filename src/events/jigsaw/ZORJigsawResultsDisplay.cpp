#include "events/jigsaw/ZORJigsawResultsDisplay.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawResultsDisplay)

void ZORJigsawResultsDisplay::Configure(std::shared_ptr<engine::Sprite> argPicture, engine::Callback<> argOnPressed,
                                        int32_t argCount, bool argIsDailyChallenge) {
  if (argPicture) puzzlePieceImage->sprite(std::move(argPicture));
  SetPieceCount(argCount);
  for (const auto& button : buildJigsawButtons) {
    button->onClick.Subscribe(argOnPressed);
    button->object()->SetActive(true);
  }
  if (dailyChallengeSubHeaderLabel) dailyChallengeSubHeaderLabel->object()->SetActive(argIsDailyChallenge);
  object()->SetActive(true);
}

void ZORJigsawResultsDisplay::SetPieceCount(int32_t argPieceCount) {
  ZORBadge::Remove(pieceBackground);
  if (argPieceCount < 1) return;
  if (const auto badge = ZORBadge::Attach(pieceBackground)) badge->SetContent(std::to_string(argPieceCount));
}

void ZORJigsawResultsDisplay::SetSubheaderText(const std::string& text) {
  if (!subHeaderLabel) return;
  subHeaderLabel->text(text);
  subHeaderLabel->object()->SetActive(!text.empty());
}

void ZORJigsawResultsDisplay::SetDailyChallengeSubheaderText(const std::string& text) {
  if (dailyChallengeSubHeaderLabel) dailyChallengeSubHeaderLabel->text(text);
}

bool ZORJigsawResultsDisplay::IsButtonFlashing() const {
  return isButtonFlashing && buildJigsawFlasher && buildJigsawFlasher->object()->isActiveInTree();
}

void ZORJigsawResultsDisplay::SetButtonFlashing(bool isFlashing) {
  if (!buildJigsawFlasher) return;
  isButtonFlashing = isFlashing;
  buildJigsawFlasher->SetFlashing(isFlashing);
  if (nextLevelButtonFlasher) nextLevelButtonFlasher->SetFlashing(!isFlashing);
}

void ZORJigsawResultsDisplay::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("puzzlePieceImage", puzzlePieceImage);
  fields.Needs("pieceBackground", pieceBackground);
  fields("subHeaderLabel", subHeaderLabel);
  fields("dailyChallengeSubHeaderLabel", dailyChallengeSubHeaderLabel);
  fields("buildJigsawButtons", buildJigsawButtons);
  fields("buildJigsawFlasher", buildJigsawFlasher);
  fields("nextLevelButtonFlasher", nextLevelButtonFlasher);
}

}  // namespace ZOR
