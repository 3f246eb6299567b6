#include "quarrow/QuarrowServiceDataCenter.h"

#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

void QuarrowServiceDataCenter::PopulateServiceData() {
  ZORServiceDataCenter::PopulateServiceData();
  const auto add = [this](const char* title, engine::FormatArg (*value)(QuarrowGameManager&)) {
    AddServiceDataEntry(
        title, [value] { return value(*QuarrowGameManager::AsGM()); }, DeliveryLocation::HelpshiftAndEmail);
  };
  using Arg = engine::FormatArg;
  using Game = QuarrowGameManager;
  add("Current Version Install Date", [](Game& game) -> Arg {
    return game.currVersionInstallDateTime().ToText("d", ZORLocalization::currentCulture());
  });
  add("Device Orientation Option", [](Game& game) -> Arg { return game.GetSupportedScreenOrientation(); });
  add("Auto Hints", [](Game& game) -> Arg { return game.gameSettings().isAutoHintsEnabled; });
  add("Hard Mode", [](Game& game) -> Arg { return game.gameSettings().hardModeEnabled; });
  add("Game Over Prompts", [](Game& game) -> Arg { return game.gameSettings().outOfMovesDetectionEnabled; });
}

}  // namespace ZOR
