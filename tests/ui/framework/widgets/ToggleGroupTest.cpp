#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/widgets/ZORToggle.h"
#include "ui/framework/widgets/ZORToggleGroup.h"

namespace ZOR {
namespace {

using engine::Ref;

class ToggleGroupTest : public FreshGame {
 protected:
  ToggleGroupTest() {
    for (const char* name : {"leftEndToggle", "middleToggle", "rightEndToggle"}) {
      const auto toggle = engine::SceneObject::Create(name, group->transform())->AddComponent<ZORToggle>();
      toggle->label = toggle->object()->AddComponent<engine::Label>();
      toggle->labelLocalizeText = toggle->object()->AddComponent<LocalizeText>();
      SetField(*group, name, toggle);
    }
    group->onSelectionChanged = {group, [this](int32_t index) { selections.push_back(std::to_string(index)); }};
  }

  // Returns the names of all visible tabs. The selected tab stands in brackets, and a tab that can't be tapped has an
  // "!".
  std::string Tabs() const {
    std::string text;
    for (const engine::Transform* child : group->transform()->children()) {
      const auto toggle = child->GetComponent<ZORToggle>();
      if (!toggle->object()->isActive()) continue;
      const std::string name = toggle->label->text() + (toggle->interactable() ? "" : "!");
      text += toggle->isOn() ? "[" + name + "] " : name + " ";
    }
    return text;
  }
  std::string Selections() { return engine::Join(std::exchange(selections, {}), " "); }

  const Ref<ZORToggleGroup> group = Add<ZORToggleGroup>("Tabs");
  std::vector<std::string> selections;
};

TEST_F(ToggleGroupTest, HasATabForEachOption) {
  group->Populate(std::vector<std::string>{"a", "b", "c", "d", "e"}, 1);
  EXPECT_EQ(Tabs(), "a [b!] c d e ");
  EXPECT_EQ(Selections(), "");

  group->RepopulateWithOptions({"A", "B"}, 9);
  EXPECT_EQ(Tabs(), "A [B!] ");
  group->RepopulateWithOptions({"1", "2", "3", "4"}, 0);
  EXPECT_EQ(Tabs(), "[1!] 2 3 4 ");
  EXPECT_EQ(Selections(), "1 0");
  group->RepopulateWithOptions({"one"}, 0);
  EXPECT_EQ(group->GetActiveToggleSize(), 4);
}

TEST_F(ToggleGroupTest, KeepsItsTextsWhenItIsShownAgain) {
  const auto comeBack = [this] {
    group->object()->SetActive(false);
    group->object()->SetActive(true);
  };
  group->Populate(std::vector<LocString>{LocKey::ZOR::YES, LocKey::ZOR::NO}, 0);
  comeBack();
  EXPECT_EQ(Tabs(), "[Yes!] No ");
  group->SetToggleLabels(std::vector<std::string>{"a", "b"});
  comeBack();
  EXPECT_EQ(Tabs(), "[a!] b ");
}

TEST_F(ToggleGroupTest, OneTabIsSelected) {
  group->Populate(std::vector<std::string>{"a", "b", "c"}, 0);
  engine::PointerEvent tap;
  group->GetToggleAtIndex(2)->OnPointerClick(tap);
  EXPECT_EQ(Tabs(), "a b [c!] ");
  group->GetToggleAtIndex(2)->OnPointerClick(tap);
  EXPECT_EQ(Selections(), "2");

  const struct {
    int32_t index;
    std::string tabs;
  } cases[] = {{ZORToggleGroup::NONE_SELECTABLE, "a! b! c! "},
               {ZORToggleGroup::NONE_SELECTED, "a b c "},
               {-5, "[a!] b c "},
               {7, "a b [c!] "}};
  for (const auto& one : cases) {
    group->SetToggleActive(one.index);
    EXPECT_EQ(Tabs(), one.tabs) << one.index;
  }
  EXPECT_EQ(Selections(), "0 2");

  group->SetInteractable(false);
  EXPECT_EQ(Tabs(), "a! b! [c!] ");
  group->SetInteractable(true);
  EXPECT_EQ(Tabs(), "a b [c!] ");
}

}  // namespace
}  // namespace ZOR
