#include "harness/ScreenGame.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <regex>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Font.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "foundation/ZORTimerManager.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using engine::Rect;
using engine::Ref;

const std::string kLongestTexts = "build/made/longest";

// Updates timers, tweens and the UI manager in each frame, as the app root does in the real game.
class Beat : public engine::Component {
 protected:
  void OnFrame() override {
    const ZORTimeVals times{engine::Clock::deltaTime(), engine::Clock::unscaledDeltaTime()};
    ZORTimerManager::instance()->DoUpdate(times);
    ZORTweenManager::instance()->DoUpdate(times);
    ZAVUIManager::instance()->DoUpdate(times);
  }
};

struct ShownText {
  Ref<engine::Label> label;
  Ref<engine::RectMask> list;  // the scrolling list that contains the label, if any
  Rect pixels;
};

Rect OnScreen(const engine::Graphic& graphic, const Rect& local, const engine::Camera& camera) {
  const auto place = [&](glm::vec2 corner) {
    return glm::vec2(camera.WorldToScreenPoint(graphic.transform()->TransformPoint(glm::vec3(corner, 0.0f))));
  };
  return Rect::FromCorners(place(local.min()), place(local.max()));
}

bool BreaksWord(const engine::Label& label) {
  if (label.lineCount() < 2) return false;
  engine::TextLayout layout;
  layout.text().Parse(label.text(), label.spriteSet());
  layout.Lay({.font = label.font() ? label.font() : engine::Font::standard(),
              .style = label.style(),
              .fontSize = label.fontSize(),
              .characterSpacing = label.characterSpacing(),
              .room = {label.rectTransform()->size().x - label.margins().x - label.margins().z, -1.0f}});
  return layout.HasBrokenWord();
}

bool IsFadedOut(const engine::Label& label) {
  const auto groups = label.GetComponents<engine::CanvasGroup>(engine::Scope::Parents);
  return label.alpha() == 0.0f ||
         std::any_of(groups.begin(), groups.end(), [](const auto& group) { return group->alpha() == 0.0f; });
}

// An open view may cover the header, the toolbar and the "Shuffle" button.
bool IsCovered(const engine::Graphic& graphic) {
  return ScreenGame::ui()->WillAnyViewBeShowing() &&
         (graphic.GetComponentInParent<ZAVIPersistentUI>() ||
          graphic.GetComponentInParent<QuarrowMiniShuffleButtonController>());
}

// In German, 1,240 would be read as 1.24.
bool HasEnglishNumber(const std::string& text) {
  static const std::regex kEnglish(R"(\d,\d{3}(?!\d))");
  return ZORLocalization::currentLoadedLanguage() == ZORLocalization::GERMAN_LANGUAGE_CODE &&
         std::regex_search(text, kEnglish);
}

}  // namespace

const std::vector<engine::Screen::Device> kScreenShapes = {
    {.width = 720, .height = 1280, .dpi = 320},  {.width = 1080, .height = 2400, .dpi = 420, .insets = {0, 60, 0, 110}},
    {.width = 1536, .height = 2048, .dpi = 264}, {.width = 1280, .height = 720, .dpi = 320},
    {.width = 2400, .height = 1080, .dpi = 420}, {.width = 2048, .height = 1536, .dpi = 264},
    {.width = 900, .height = 900, .dpi = 96},
};

void OnEveryScreen(const std::function<void(const engine::Screen::Device&, const std::string&)>& look) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    for (const char* language : {"EN", "DE", "JA"}) look(shape, language);
  }
}

ScreenGame::ScreenGame(const engine::Screen::Device& screen, const std::string& language, const Preparation& prepare)
    : Game("scenes/test/Screens", screen, prepare), _language(language) {
  engine::Assets::Folders().insert(engine::Assets::Folders().begin(), kLongestTexts);
  ZORLocalization::SetLanguage(language, false);
  ui()->DoFirstUpdate();
  // Hides the "Shuffle" button. Only a playfield puts this button in its place, and this game has no playfield.
  ui()->miniShuffleButtonController->SetMiniShuffleButtonEnabled(false);
  engine::SceneObject::Create("Beat")->AddComponent<Beat>();
  Step();
}

ScreenGame::~ScreenGame() {
  std::erase(engine::Assets::Folders(), kLongestTexts);
}

void ScreenGame::Settle() {
  for (int i = 0; i < 5; ++i) Step(0.2);
}

void ScreenGame::Check(const std::string& what) {
  const std::string name =
      what + ", " + engine::Format("{0}x{1}", engine::Screen::width(), engine::Screen::height()) + ", " + _language;
  EXPECT_EQ(Flaws(), "") << name;
  SavePicture(name);
}

std::string ScreenGame::Flaws() {
  const engine::Camera& camera = *ui()->uiCamera;
  const Rect safe = engine::Screen::safeArea();
  const float slack = 0.005f * static_cast<float>(std::min(engine::Screen::width(), engine::Screen::height()));
  const auto quote = [](const std::string& text) { return "'" + engine::Part16(text, 0, 40) + "'"; };
  std::string flaws;
  std::vector<ShownText> shown;
  for (const Ref<engine::Label>& label :
       ui()->uiRoot->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active)) {
    if (!label->enabled() || label->text().empty() || IsFadedOut(*label)) continue;
    if (IsCovered(*label)) continue;
    const Rect letters = OnScreen(*label, label->textBounds(), camera);
    const Rect room = OnScreen(*label, label->rectTransform()->rect(), camera);
    const auto leaves = [&](const Rect& place) {
      return letters.x < place.x - slack || letters.xMax() > place.xMax() + slack || letters.y < place.y - slack ||
             letters.yMax() > place.yMax() + slack;
    };
    if (label->isTruncated() || leaves(room)) flaws += quote(label->text()) + " is too large for its place\n";
    if (HasEnglishNumber(label->text())) flaws += quote(label->text()) + " has the separators of another language\n";
    if (BreaksWord(*label)) flaws += quote(label->text()) + " has a word that is wider than its place\n";
    const Ref<engine::RectMask> list = label->GetComponentInParent<engine::RectMask>();
    if (!list && leaves(safe)) flaws += quote(label->text()) + " leaves the screen\n";
    for (const ShownText& other : shown) {
      const Rect inner{letters.x + slack, letters.y + slack, letters.width - 2 * slack, letters.height - 2 * slack};
      if (list != other.list || !inner.Overlaps(other.pixels)) continue;
      flaws += quote(label->text()) + " lies over " + quote(other.label->text()) + "\n";
    }
    shown.push_back({label, list, letters});
  }
  for (const Ref<engine::Image>& icon :
       ui()->uiRoot->GetComponents<engine::Image>(engine::Scope::Children, engine::Among::Active)) {
    if (!icon->enabled() || !icon->sprite() || !icon->sprite()->name().starts_with("ui/icons/") || IsCovered(*icon)) {
      continue;
    }
    const Rect picture = OnScreen(*icon, icon->rectTransform()->rect(), camera);
    const Rect place{picture.x - slack, picture.y, picture.width + 2 * slack, picture.height};
    const Ref<engine::RectMask> list = icon->GetComponentInParent<engine::RectMask>();
    for (const ShownText& text : shown) {
      if (list != text.list || !place.Overlaps(text.pixels) || text.label->GetComponentInParent<ZORBadge>()) continue;
      flaws += quote(text.label->text()) + " touches the icon beside it\n";
    }
  }
  return flaws;
}

}  // namespace ZOR
