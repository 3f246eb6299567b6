#include "engine/ui/Image.h"
#include "engine/ui/PointerTrigger.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "harness/StillUI.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/views/ZORBackgroundDimmerShared.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {
namespace {

using engine::Ref;
using engine::SceneObject;
using engine::Screen;

class Drawing : public ZORMultiLayoutElementBase {
 public:
  void DrawnFor(const ZORLayout& layout) { _layoutType = layout; }
};
class Popup : public ZORMultiLayoutScreen<Drawing>, public virtual ZAVIDimmableViewShared {
 public:
  using ZORMultiLayoutScreen::_clickingDimmerDismissesView;
  using ZORMultiLayoutScreen::_dimmer;
};

class MultiLayoutTest : public FreshGame {
 protected:
  MultiLayoutTest() {
    Screen::Simulate(Screen::Device{.width = 1080, .height = 1920});
    ui = StillUI::Create();
    ui->DoFirstUpdate();
  }
  ~MultiLayoutTest() override { Screen::Simulate(std::nullopt); }

  Ref<Drawing> Draw(const std::string& name, const char* layout) {
    const auto drawing = SceneObject::Create(name, ui->uiRoot)->AddComponent<Drawing>();
    ZORLayout type;
    EXPECT_TRUE(engine::FieldText<ZORLayout>::Parse(layout, type));
    drawing->DrawnFor(type);
    return drawing;
  }
  Ref<Popup> Make(std::vector<Ref<Drawing>> drawings) {
    const auto popup = SceneObject::Create("Popup", ui->uiRoot)->AddComponent<Popup>();
    popup->layoutPrefabs = std::move(drawings);
    popup->Init(ZAVUIManager::currentLayout(), ui->supportedLayouts());
    return popup;
  }
  // Returns the names of the popup's layouts, with hidden ones in brackets.
  static std::string Shown(const Popup& popup) {
    std::string names;
    for (const auto& drawing : popup.GetInstancedLayouts()) {
      const std::string name = drawing->name().substr(0, drawing->name().find('('));
      names += drawing->object()->isActive() ? name + " " : "(" + name + ") ";
    }
    return names;
  }

  const Ref<ZORTweenManager> tweens = Add<ZORTweenManager>();
  Ref<StillUI> ui;
};

TEST_F(MultiLayoutTest, ShowsTheLayoutForTheScreen) {
  const auto phone = Draw("phone", "Phone"), tablet = Draw("tablet", "Tablet"), any = Draw("any", "");
  EXPECT_EQ(Shown(*Make({phone, tablet, any})), "any (phone) ");
  EXPECT_EQ(Shown(*Make({any, tablet, phone})), "phone (any) ");
  EXPECT_EQ(Shown(*Make({tablet})), "tablet ");  // the only layout is used on phones too

  const auto turning =
      Make({Draw("upright", "Phone Portrait"), Draw("lying", "Phone Landscape FourThree SixteenNine")});
  EXPECT_EQ(Shown(*turning), "(lying) upright ");
  Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  turning->HandleScreenSizeChanged(ZAVUIManager::GetCurrentLayout(false));
  EXPECT_EQ(Shown(*turning), "lying (upright) ");

  // A layout that is already a part of the popup isn't copied.
  const auto popup = SceneObject::Create("Popup", ui->uiRoot)->AddComponent<Popup>();
  const auto embedded = Draw("embedded", "");
  embedded->transform()->SetParent(popup->transform());
  popup->layoutPrefabs = {embedded};
  popup->Init(ZAVUIManager::currentLayout(), ui->supportedLayouts());
  EXPECT_EQ(popup->currentlyDisplayedElement(), embedded);
}

TEST_F(MultiLayoutTest, SlidesInAndStaysInTheSafeArea) {
  Screen::Simulate(Screen::Device{.width = 1080, .height = 1920, .insets = {0, 0, 0, 100}});
  const auto drawing = Draw("any", "");
  const auto params = engine::Make<ZORPresentationParams>();
  SetField(*drawing, "constrainToSafeArea", "true");
  SetField(*drawing, "presentationParams", params);
  const auto popup = Make({drawing});
  const glm::vec3 place = popup->transform()->localPosition();
  EXPECT_LT(place.y, 0.0f);
  ui->ShowView(popup);
  tweens->DoUpdate({0.01f, 0.01f});
  tweens->DoUpdate({1.0f, 1.0f});
  EXPECT_EQ(popup->transform()->localPosition(), place);
  EXPECT_EQ(popup->currentlyDisplayedElement()->transform()->localPosition(), glm::vec3(0.0f));
}

TEST_F(MultiLayoutTest, PopupsShareADimmer) {
  const auto dimming = SceneObject::Create("Dimmer", ui->uiRoot);
  dimming->SetActive(false);
  const auto graphic = dimming->AddComponent<engine::Image>();
  const auto dimmer = dimming->AddComponent<ZORBackgroundDimmerShared>();
  SetField(*dimmer, "target", graphic);
  dimming->SetActive(true);
  SetField(*ui, "sharedBackgroundDimmer", dimmer);
  const auto run = [&](float seconds) { tweens->DoUpdate({seconds, seconds}); };
  const auto open = [&] {
    const auto popup = Make({Draw("any", "")});
    popup->_dimmer = dimmer;
    popup->_clickingDimmerDismissesView = true;
    ui->ShowView(popup);
    return popup;
  };
  const auto depth = [&] { return dimming->transform()->GetSiblingIndex(); };

  const auto first = open();
  EXPECT_EQ(graphic->alpha(), 0.0f);
  run(0.01f);
  run(1.0f);
  EXPECT_EQ(graphic->alpha(), 0.75f);
  EXPECT_EQ(depth(), first->transform()->GetSiblingIndex() - 1);

  const auto second = open();
  EXPECT_EQ(graphic->alpha(), 0.75f);
  EXPECT_EQ(depth(), second->transform()->GetSiblingIndex() - 1);
  engine::PointerEvent event;
  dimming->GetComponent<engine::PointerTrigger>()->OnPointerClick(event);
  EXPECT_FALSE(second);
  EXPECT_TRUE(ui->IsViewDisplayed(first));
  EXPECT_EQ(graphic->alpha(), 0.75f);
  EXPECT_LT(depth(), first->transform()->GetSiblingIndex());

  dimming->GetComponent<engine::PointerTrigger>()->OnPointerClick(event);
  run(0.01f);
  run(1.0f);
  EXPECT_FALSE(ui->IsViewDisplayed());
  EXPECT_FALSE(dimmer->isVisible());
  EXPECT_FALSE(graphic->enabled());

  // The dimmer stays directly below the topmost popup when others are dismissed.
  const auto third = open(), fourth = open(), fifth = open();
  ui->DismissView(third);
  ui->DismissView(fifth);
  EXPECT_EQ(depth(), fourth->transform()->GetSiblingIndex() - 1);

  // A dimmer that is switched off while it fades takes no touches when it is switched on again.
  ui->DismissView(fourth);
  ui->SetSharedDimmerViewActive(false);
  ui->SetSharedDimmerViewActive(true);
  EXPECT_FALSE(graphic->enabled());
}

}  // namespace
}  // namespace ZOR
