#include "engine/core/Text.h"
#include "engine/device/Reports.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "harness/ScreenGame.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseHandler.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/lists/ZORListViewEntryViewHeader.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/widgets/SettingsIconType.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using engine::Make;
using engine::Ref;
using Rows = std::vector<std::shared_ptr<ZORListViewEntryModelBase>>;

template <class Kind>
std::shared_ptr<Kind> Add(Rows& rows, const std::string& name) {
  rows.push_back(Make<Kind>());
  const auto row = std::static_pointer_cast<Kind>(rows.back());
  row->ID = row->name = name;
  return row;
}
std::shared_ptr<ZORListViewEntryModelHeader> AddHeader(Rows& rows, const std::string& title) {
  rows.push_back(Make<ZORListViewEntryModelHeader>());
  const auto header = std::static_pointer_cast<ZORListViewEntryModelHeader>(rows.back());
  header->ID = header->header = title;
  return header;
}

struct ListOnScreen : ScreenGame {
  explicit ListOnScreen(const Rows& rows, const engine::Screen::Device& shape = {}, const std::string& language = "DE")
      : ScreenGame(shape, language) {
    list->SetLabelStrings(LocString(LocKey::ZOR::SETTINGS), LocString(LocKey::ZOR::DONE));
    list->AddEntries(rows);
    ui()->ShowView(list);
    Settle();
  }
  // Returns the names of all visible rows, from the top.
  std::string Shown() const {
    std::string names;
    for (const auto& label : list->currentlyDisplayedElement()->scrollRect()->content()->GetComponents<engine::Label>(
             engine::Scope::Children, engine::Among::Active)) {
      const auto group = label->GetComponentInParent<engine::CanvasGroup>();
      if (label->name() == "Name" || label->name() == "Title") names += group->alpha() > 0 ? label->text() + " " : "";
    }
    return names;
  }

  const Ref<ZORListViewController> list =
      ui()->InstantiateMultiLayoutUI<ZORListViewController>(ZORStringBackedAsset("Resources/screens/ListView"));
};

TEST(ListViewTest, LooksRightEverywhere) {
  Rows rows;
  AddHeader(rows, "Spiel");
  const auto icon = Add<ZORListViewEntryModelLink>(rows, "Karten und Hintergründe");
  icon->iconImageIndex = static_cast<int32_t>(SettingsIconType::CardFace);
  icon->onSelected += engine::Callback<>([] {});
  Add<ZORListViewEntryModelToggle>(rows, "Hinweise auf Lücken, in die eine Karte passt")->description =
      "Zeigt an jeder Lücke, welche Karte hineinpasst, auch während einer Pause";
  Add<ZORListViewEntryModelToggleGroup>(rows, "Händigkeit")->multiSelectionOptions = {"Links", "Rechts"};
  Add<ZORListViewEntryModelToggleGroupExpand>(rows, "Ausrichtung des Bildschirms")->multiSelectionOptions = {
      "Automatisch", "Hochformat", "Querformat"};
  AddHeader(rows, "Hilfe")->isCollapsible = false;
  Add<ZORListViewEntryModelStat>(rows, "Längste Serie")->stat = engine::Function<std::string()>([] { return "1.234"; });
  rows.push_back(Make<ZORListViewEntryModelSpacer>());
  Add<ZORListViewEntryModelLink>(rows, "Impressum");
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ListOnScreen(rows, shape, language).Check("list");
  });
}

TEST(ListViewTest, RowsReadAndWriteTheirModels) {
  Rows rows;
  bool isOn = false;
  int32_t choice = 0;
  std::string heard;
  const auto toggle = Add<ZORListViewEntryModelToggle>(rows, "toggle");
  toggle->getCheckBoxValue = engine::Function<bool()>([&isOn] { return isOn; });
  toggle->setCheckBoxValue += engine::Callback<bool>([&](bool value) {
    isOn = value;
    heard += value ? "on " : "off ";
  });
  const auto group = Add<ZORListViewEntryModelToggleGroup>(rows, "group");
  group->multiSelectionOptions = {"a", "b"};
  group->getSelection = engine::Function<int32_t()>([&choice] { return choice; });
  group->setSelection += engine::Callback<int32_t>([&](int32_t index) {
    choice = index;
    heard += std::to_string(index) + " ";
  });
  Add<ZORListViewEntryModelLink>(rows, "link")->nameLocString = LocKey::ZOR::SUPPORT;

  ListOnScreen game(rows);
  game.Tap(game.Find("Toggle(Clone)"));
  game.Tap(game.Find("Switch"));
  game.Tap(game.Find("Right"));
  game.Tap(game.Find("Link(Clone)"));
  EXPECT_EQ(heard, "on off 1 ");
  EXPECT_FALSE(game.Find("Arrow"));

  // While the list is open, a link gets an action, a new name, a badge and another setting.
  game.list->UpdateEntrySettingOnSelected("link", engine::Callback<>([&heard] { heard += "link "; }));
  game.list->UpdateEntrySettingName("link", "new name");
  game.list->ForEachEntryWithID("link",
                                engine::Callback<Ref<ZORListViewEntryBase>>([](Ref<ZORListViewEntryBase> entry) {
                                  entry->AddBadgeToButton(3);
                                  entry->AddBadgeToButton(0);
                                }));
  game.Tap(game.Find("Link(Clone)"));
  isOn = true;
  choice = 0;
  game.list->object()->SetActive(false);
  game.list->object()->SetActive(true);  // opening the list again refreshes its rows
  EXPECT_EQ(heard, "on off 1 link ");
  EXPECT_EQ(game.Shown(), "toggle group new name ");
  EXPECT_TRUE(game.Find("Arrow"));
  EXPECT_EQ(
      game.Find("Link(Clone)")->GetComponentInChildren<ZORBadge>()->GetComponentInChildren<engine::Label>()->text(),
      "•");
}

TEST(ListViewTest, ASlowTapIsOneUnlessTheRowCanBeHeld) {
  for (const bool canBeHeld : {false, true}) {
    Rows rows;
    std::string heard;
    const auto link = Add<ZORListViewEntryModelLink>(rows, "link");
    link->onSelected += engine::Callback<>([&heard] { heard += "tap "; });
    if (canBeHeld) link->onLongPressed += engine::Callback<>([&heard] { heard += "hold "; });
    ListOnScreen game(rows);
    game.Press(Game::PlaceOf(game.Find("Link(Clone)")));
    game.Run(0.8);
    game.Release();
    EXPECT_EQ(heard, canBeHeld ? "hold " : "tap ");
  }
}

TEST(ListViewTest, APlainTitleStaysWhenTheDeviceTurns) {
  ListOnScreen game({});
  game.list->SetLabelStrings("Hello", "World");
  for (const auto held : {engine::ScreenOrientation::LandscapeLeft, engine::ScreenOrientation::Portrait}) {
    engine::Screen::Turn(held);
    game.Settle();
    EXPECT_EQ(game.Find("Title")->GetComponent<engine::Label>()->text(), "Hello");
    EXPECT_EQ(game.Find("Done")->GetComponentInChildren<engine::Label>()->text(), "World");
  }
}

// The device turns while another screen covers the list.
TEST(ListViewTest, AShortSheetStillEndsBelowItsLastRowAfterATurn) {
  Rows rows;
  for (const char* name : {"first", "second"}) Add<ZORListViewEntryModelLink>(rows, name);
  ListOnScreen game(rows, {.width = 1080, .height = 2400});
  const auto cover =
      game.ui()->InstantiateMultiLayoutUI<ZORListViewController>(ZORStringBackedAsset("Resources/screens/ListView"));
  game.ui()->ShowView(cover);
  game.Settle();
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  game.ui()->DismissView(cover);
  game.Settle();
  const auto scroll = game.list->currentlyDisplayedElement()->scrollRect();
  EXPECT_NEAR(scroll->viewport()->size().y, scroll->content()->size().y, 1.0f);
}

TEST(ListViewTest, SectionsFoldAway) {
  Rows rows;
  bool isTwoVisible = false;
  Add<ZORListViewEntryModelLink>(rows, "before");
  const auto first = AddHeader(rows, "First");
  Add<ZORListViewEntryModelLink>(rows, "one");
  Add<ZORListViewEntryModelLink>(rows, "two")->visible =
      engine::Function<bool()>([&isTwoVisible] { return isTwoVisible; });
  const auto second = AddHeader(rows, "Second");
  Add<ZORListViewEntryModelLink>(rows, "three");
  second->isCollapsed = true;
  int changes = 0;
  first->collapsibleStatusChanged = engine::Callback<bool>([&changes] { ++changes; });

  ListOnScreen game(rows, {.width = 1536, .height = 2048, .dpi = 264});
  const auto content = game.list->currentlyDisplayedElement()->scrollRect()->content();
  EXPECT_EQ(game.Shown(), "before First one Second ");
  const float open = content->size().y;
  isTwoVisible = true;
  game.list->Refresh();
  game.Step();
  EXPECT_EQ(game.Shown(), "before First one two Second ");
  EXPECT_GT(content->size().y, open);

  const auto title = game.list->GetAllListViewEntriesForID("First").front();
  const auto row = game.list->GetAllListViewEntriesForID("one").front()->rectTransform();
  const float height = row->size().y;
  game.Tap(title->object());
  game.Tap(title->object());  // a second tap while the section is still folding
  game.Run(0.1);
  EXPECT_EQ(row->size().y, height) << "it is squeezed";
  EXPECT_TRUE(first->isCollapsed);
  game.Settle();
  EXPECT_EQ(game.Shown(), "before First Second ");
  EXPECT_LT(content->size().y, open);
  EXPECT_EQ(changes, 1);

  game.list->ExpandAllHeaders();
  game.Settle();
  EXPECT_EQ(game.Shown(), "before First one two Second three ");
  game.list->SetHeaderCollapseState("Second", true);
  game.Settle();
  EXPECT_EQ(game.Shown(), "before First one two Second ");
}

TEST(ListViewTest, RowsThatStandStillCanBeTappedWhileASectionFolds) {
  Rows rows;
  int clicks = 0;
  Add<ZORListViewEntryModelToggle>(rows, "toggle")->setCheckBoxValue += engine::Callback<bool>([&](bool) { ++clicks; });
  for (const char* name : {"First", "Second", "Third"}) {
    AddHeader(rows, name);
    Add<ZORListViewEntryModelLink>(rows, "one");
  }
  ListOnScreen game(rows, {.width = 1536, .height = 2048, .dpi = 264});
  clicks = 0;
  const auto header = [&game](const char* name) {
    return game.list->GetAllListViewEntriesForID(name).front()->object();
  };
  for (const char* name : {"Third", "Second", "First"}) {
    game.Tap(header(name));
    game.Run(0.1);
  }
  game.Tap(game.Find("Toggle(Clone)"));
  EXPECT_EQ(clicks, 1);
  game.Settle();
  EXPECT_EQ(game.Shown(), "toggle First Second Third ");
}

// Both sections open downwards, although "Upper" alone would open upwards.
TEST(ListViewTest, SectionsThatOpenAtOnceDoSoInOneDirection) {
  Rows rows;
  for (const char* name : {"First", "Upper", "Middle", "Lower"}) {
    const auto header = AddHeader(rows, name);
    header->isCollapsed = name[0] == 'U' || name[0] == 'L';
    for (int i = header->isCollapsed ? 10 : 4; i > 0; --i) Add<ZORListViewEntryModelLink>(rows, "one");
  }
  ListOnScreen game(rows, {.width = 1536, .height = 2048, .dpi = 264});
  const auto header = [&game](const char* name) {
    return game.list->GetAllListViewEntriesForID(name).front()->object();
  };
  const auto height = [&header](const char* name) {
    return RectTransformExtensions::GetWorldSpaceRect(*header(name)->rectTransform()).y;
  };
  const float before = height("Upper");
  game.Tap(header("Lower"));
  game.Run(0.2);
  game.Tap(header("Upper"));
  game.Settle();
  EXPECT_NEAR(height("Upper"), before, 0.01f);
}

TEST(ListViewTest, ReportsTheFirstScrollAndTheDoneButton) {
  Rows rows;
  for (int i = 0; i < 40; ++i) Add<ZORListViewEntryModelLink>(rows, "row");
  ListOnScreen game(rows);
  int scrolls = 0, ends = 0;
  game.list->delOnFirstScrolled = engine::Callback<>([&scrolls] { ++scrolls; });
  game.list->delOnDoneButtonPressed = engine::Callback<>([&ends] { ++ends; });
  for (int i = 0; i < 2; ++i) game.Drag({540, 700}, {540, 900});
  EXPECT_EQ(scrolls, 1);
  EXPECT_TRUE(game.ui()->OnAndroidBackButtonPressed());
  game.Tap(game.Find("Done"));
  EXPECT_EQ(ends, 2);
  EXPECT_TRUE(game.ui()->IsViewDisplayed(game.list));
}

TEST(ListViewTest, AnalyticsHearOfSettings) {
  ScreenGame game;
  engine::SceneObject::Create("Analytics")->AddComponent<ZORAnalyticsManager>();
  ZORFirebaseHandler::Initialize();
  EXPECT_TRUE(game.WaitUntil([] { return ZORFirebaseHandler::isFirebaseInitialized(); }));
  Rows rows;
  bool isOn = false;
  const auto toggle = Add<ZORListViewEntryModelToggle>(rows, "Sound");
  toggle->getCheckBoxValue = engine::Function<bool()>([&isOn] { return isOn; });
  toggle->setCheckBoxValue += engine::Callback<bool>([&isOn](bool value) { isOn = value; });
  Add<ZORListViewEntryModelLink>(rows, "Version");
  const auto menu = game.ui()->CreateAndShowSettingsMenu("Settings", rows, engine::Callback<>());
  game.ui()->AddInteractionAnalyticsEventsToSettingsMenu(menu, "Settings");
  menu->Refresh();
  game.Settle();
  game.Tap(game.Find("Toggle(Clone)"));
  game.Tap(game.Find("Link(Clone)"));
  EXPECT_TRUE(isOn);
  std::string heard;
  for (const engine::Report& report : engine::Reports::Sent("Crashlytics")) heard += report.content.AsText() + " ";
  EXPECT_EQ(heard, "[Analytics] SettingSelected ");
}

}  // namespace
}  // namespace ZOR
