#include "engine/scene/Scenes.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Messages.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Routine.h"

namespace engine {
namespace {

std::vector<std::string> Heard;

struct Greeter {
  virtual ~Greeter() = default;
  virtual std::string Greet() const = 0;
};

enum class Mood : int32_t { Calm = 0, Merry = 1, Loud = 2 };
constexpr auto NamesOf(Mood) {
  return Names<Mood>({{"Calm", Mood::Calm}, {"Merry", Mood::Merry}, {"Loud", Mood::Loud}});
}

struct Row {
  void Fields(FieldVisitor& fields) {
    fields("label", label);
    fields("target", target);
    fields("rows", rows);
  }
  std::string label;
  Ref<Component> target;
  std::vector<Row> rows;
};

// Notes in `Heard` which of its functions the engine calls.
class SceneProbe : public Component, public virtual Greeter {
 public:
  void Fields(FieldVisitor& fields) override {
    Component::Fields(fields);
    fields("number", number);
    fields("mood", mood);
    fields("tint", tint);
    fields("places", places);
    fields("other", other);
    fields("greeter", greeter);
    fields("object", target);
    fields("friends", friends);
    fields("rows", rows);
    fields("names", names);
  }
  std::string Greet() const override { return "I am " + name(); }
  void Hear(const std::string& text) { Heard.push_back(name() + " heard " + text); }
  Routine Count(int times) {
    for (int i = 0; i < times; ++i) {
      Say("count " + std::to_string(i));
      co_await NextFrame();
    }
    co_await CountOne("inner");
    Say("counted");
  }
  Routine CountOne(std::string what) {
    co_await Until([this] { return number > 0; });
    Say(what);
  }

  int number = 0;
  Mood mood = Mood::Calm;
  Color tint;
  std::vector<glm::vec2> places;
  Ref<SceneProbe> other;
  Ref<Greeter> greeter;
  Ref<SceneObject> target;
  std::vector<Ref<SceneProbe>> friends;
  std::vector<Row> rows;
  std::vector<std::string> names;
  std::vector<std::string> runTime;  // not among the fields, so files and copies leave it alone
  Callback<> onWake, onDestroyed;

 protected:
  void Say(const std::string& what) { Heard.push_back(name() + " " + what); }
  void OnWake() override {
    Say("wake");
    onWake();
    if (name() == "Shy") object()->Destroy();
    if (name() == "Broken") throw std::runtime_error("broken");
    if (name() == "Maker") SceneObject::Create("Made", transform())->AddComponent<SceneProbe>();
  }
  void OnEnable() override { Say("enable"); }
  void OnStart() override { Say("start"); }
  void OnFrame() override { Say("frame"); }
  void OnLateFrame() override { Say("late"); }
  void OnDisable() override { Say("disable"); }
  void OnDestroyed() override {
    Say("destroyed");
    onDestroyed();
  }
};
ENGINE_COMPONENT(SceneProbe)
ENGINE_MESSAGE(SceneProbe, Hear)

class Scene : public testing::Test {
 protected:
  Scene() {
    Heard.clear();
    Assets::Folders().insert(Assets::Folders().begin(), "tests/engine/scene/assets");
  }
  ~Scene() override {
    Scenes::CloseAll();
    PerGameBase::ResetAll();
    Assets::Folders().erase(Assets::Folders().begin());
  }
  static Ref<SceneProbe> MakeProbe(const std::string& name, Ref<Transform> parent = nullptr) {
    return SceneObject::Create(name, parent)->AddComponent<SceneProbe>();
  }
  static std::vector<std::string> TakeHeard() { return std::exchange(Heard, {}); }
  using Texts = std::vector<std::string>;
};

TEST_F(Scene, WakesAllBeforeItEnablesAnyAndStartsBeforeTheFirstFrame) {
  Frame::Run(3.0);
  ASSERT_TRUE(Scenes::Load("order"));
  EXPECT_EQ(TakeHeard(), (Texts{"A wake", "B wake", "C wake", "A enable", "B enable", "C enable"}));
  Frame::Run(0.01);
  EXPECT_EQ(TakeHeard(),
            (Texts{"A start", "B start", "C start", "A frame", "B frame", "C frame", "A late", "B late", "C late"}));
}

TEST_F(Scene, WhatAWakeMakesOrDestroysIsFinishedAtOnce) {
  ASSERT_TRUE(Scenes::Load("wakes"));
  EXPECT_EQ(TakeHeard(), (Texts{"Maker wake", "Made wake", "Made enable", "Shy wake", "Shy destroyed", "Broken wake",
                                "Last wake", "Maker enable", "Broken enable", "Last enable"}));
  EXPECT_FALSE(Scenes::FindObject("Shy"));
}

TEST_F(Scene, DestroyingRunsTheCallbacksWhileEverythingStillWorks) {
  const Ref<SceneProbe> parent = MakeProbe("Parent");
  const Ref<SceneProbe> child = MakeProbe("Child", parent->transform());
  child->onDestroyed =
      Callback<>(&*child, [parent] { Heard.push_back(parent ? "parent is there" : "parent is gone"); });
  TakeHeard();
  parent->object()->Destroy();
  EXPECT_EQ(TakeHeard(),
            (Texts{"Parent disable", "Child disable", "Parent destroyed", "Child destroyed", "parent is there"}));
  EXPECT_FALSE(parent);
  EXPECT_FALSE(child);
  EXPECT_EQ(child->name(), "Child");  // the object can still be used until the end of the frame
  EXPECT_TRUE(Scenes::Roots().empty());
  Frame::Run(0.01);
  EXPECT_THROW(child->name(), MissingReference);
  EXPECT_TRUE(TakeHeard().empty());
}

TEST_F(Scene, AChildMayDestroyItsParentWhileItIsDestroyed) {
  const Ref<SceneProbe> parent = MakeProbe("Parent");
  const Ref<SceneProbe> child = MakeProbe("Child", parent->transform());
  child->onDestroyed = Callback<>(&*parent, [parent] { parent->object()->Destroy(); });
  TakeHeard();
  child->object()->Destroy();
  EXPECT_EQ(TakeHeard(), (Texts{"Child disable", "Child destroyed", "Parent disable", "Parent destroyed"}));
  EXPECT_TRUE(Scenes::Roots().empty());
  Frame::Run(0.01);  // frees both objects, which must happen only once
}

TEST_F(Scene, WhatIsBeingDestroyedCantBeMovedOutOfItsTree) {
  const Ref<SceneProbe> parent = MakeProbe("Parent");
  const Ref<SceneProbe> child = MakeProbe("Child", parent->transform());
  parent->onDestroyed = Callback<>(&*child, [child] { child->transform()->SetParent(nullptr); });
  parent->object()->Destroy();
  EXPECT_FALSE(child);
  EXPECT_TRUE(Scenes::Roots().empty());
}

TEST_F(Scene, ActivityFollowsTheTreeAndTheSwitch) {
  const Ref<SceneProbe> parent = MakeProbe("Parent");
  const Ref<SceneProbe> child = MakeProbe("Child", parent->transform());
  TakeHeard();
  parent->object()->SetActive(false);
  EXPECT_EQ(TakeHeard(), (Texts{"Parent disable", "Child disable"}));
  child->enabled(false);
  parent->object()->SetActive(true);
  EXPECT_EQ(TakeHeard(), (Texts{"Parent enable"}));
  child->enabled(true);
  EXPECT_EQ(TakeHeard(), (Texts{"Child enable"}));
  EXPECT_EQ(parent->GetComponentInChildren<Greeter>()->Greet(), "I am Parent");
  child->object()->SetActive(false);
  EXPECT_EQ(parent->GetComponents<SceneProbe>(Scope::Children, Among::Active).size(), 1u);
  EXPECT_EQ(parent->GetComponents<SceneProbe>(Scope::Children).size(), 2u);
}

TEST_F(Scene, FilesSetFieldsOfEveryKind) {
  const Ref<SceneObject> original = Assets::LoadTemplate("kinds");
  ASSERT_TRUE(original);
  const Ref<SceneProbe> probe = original->GetComponent<SceneProbe>();
  EXPECT_TRUE(Heard.empty());  // templates never wake
  EXPECT_EQ(probe->number, 7);
  EXPECT_EQ(probe->mood, Mood::Loud);
  EXPECT_EQ(probe->tint, (Color{1, 0, 0, 1}));
  EXPECT_EQ(probe->places, (std::vector<glm::vec2>{{1, 2}, {3, 4}}));
  EXPECT_EQ(probe->names, (Texts{"one, two", "three"}));
  ASSERT_EQ(probe->rows.size(), 2u);
  EXPECT_EQ(probe->rows[1].rows[0].label, "inner");
  EXPECT_EQ(probe->rows[0].target->name(), "Child");
  EXPECT_EQ(probe->friends.size(), 2u);
  EXPECT_EQ(probe->greeter->Greet(), "I am Child");
  EXPECT_EQ(probe->target->name(), "Icon");
  EXPECT_EQ(original->transform()->Find("Nested")->GetComponent<SceneProbe>()->number, 5);
  EXPECT_EQ(original->transform()->Find("Nested/Deep")->GetComponent<SceneProbe>()->number, 6);
  EXPECT_EQ(original->transform()->Find("Nested/Higher")->GetSiblingIndex(), 0);
}

TEST_F(Scene, ACopyPointsIntoItselfAndStartsFresh) {
  const Ref<SceneProbe> original = Assets::LoadTemplate("kinds")->GetComponent<SceneProbe>();
  original->runTime.push_back("old");
  const Ref<SceneProbe> copy = Instantiate(original);
  EXPECT_EQ(copy->name(), "Kinds(Clone)");
  EXPECT_TRUE(copy->runTime.empty());
  EXPECT_TRUE(copy->other->transform()->IsChildOf(copy->transform()));
  EXPECT_TRUE(copy->rows[0].target->transform()->IsChildOf(copy->transform()));
  EXPECT_TRUE(copy->target->transform()->IsChildOf(copy->transform()));
  EXPECT_EQ(copy->friends[1], copy);
  EXPECT_EQ(TakeHeard().front(), "Kinds(Clone) wake");
  const Ref<Greeter> greeter = Instantiate(original->greeter, copy->transform());
  EXPECT_EQ(greeter->Greet(), "I am Child(Clone)");
}

TEST_F(Scene, ABrokenReferenceIsNamed) {
  std::string errors;
  LogLines() +=
      Callback<LogLevel, const std::string&>([&errors](LogLevel, const std::string& line) { errors += line; });
  Assets::LoadTemplate("broken");
  EXPECT_NE(errors.find("broken.xml, Broken.SceneProbe.other: nothing is called '#nobody'"), std::string::npos)
      << errors;
  EXPECT_NE(errors.find("there is no component Nonsense"), std::string::npos) << errors;
  Assets::LoadTemplate("unclosed");
  EXPECT_NE(errors.find("unclosed.xml, line 3: "), std::string::npos) << errors;
}

TEST_F(Scene, FilesThatContainThemselvesAreNamed) {
  std::string errors;
  LogLines() +=
      Callback<LogLevel, const std::string&>([&errors](LogLevel, const std::string& line) { errors += line; });
  for (const char* file : {"round", "roundTemplate"}) {
    errors.clear();
    const Ref<SceneObject> object = Assets::LoadTemplate(file);
    ASSERT_TRUE(object) << file;
    EXPECT_EQ(object->transform()->childCount(), 1) << "what else is in it";
    EXPECT_NE(errors.find(std::string(file) + ".xml: " + file + " would contain itself"), std::string::npos) << errors;
  }
}

TEST_F(Scene, RoutinesGoOnFrameByFrameAndEndWithTheirObject) {
  const Ref<SceneProbe> probe = MakeProbe("P");
  probe->enabled(false);
  TakeHeard();
  const RoutineHandle handle = probe->StartRoutine(probe->Count(2));
  EXPECT_EQ(TakeHeard(), (Texts{"P count 0"}));
  Frame::Run(0.01);
  Frame::Run(0.01);
  Frame::Run(0.01);
  EXPECT_EQ(TakeHeard(), (Texts{"P count 1"}));
  EXPECT_TRUE(handle.isRunning());
  probe->number = 1;
  Frame::Run(0.01);
  EXPECT_EQ(TakeHeard(), (Texts{"P inner", "P counted"}));
  EXPECT_FALSE(handle.isRunning());
  probe->StartRoutine(probe->Count(5));
  probe->object()->SetActive(false);
  TakeHeard();
  EXPECT_FALSE(probe->StartRoutine(probe->Count(5)).isRunning()) << "nothing would end it";
  Frame::Run(0.01);
  EXPECT_TRUE(TakeHeard().empty());
}

TEST_F(Scene, OperationsAreCalledByName) {
  const Ref<SceneProbe> probe = MakeProbe("P");
  TakeHeard();
  EXPECT_TRUE(probe->object()->SendMessage("Hear", "this"));
  EXPECT_FALSE(probe->object()->SendMessage("Nonsense", "this"));
  EXPECT_EQ(TakeHeard(), (Texts{"P heard this"}));
}

bool Near(glm::vec3 a, glm::vec3 b) {
  return glm::length(a - b) < 1e-3f;
}

TEST_F(Scene, PlacementsKeepTheWorldOrTheLocalValues) {
  const Ref<Transform> parent = SceneObject::Create("Parent")->transform();
  parent->position({10, 0, 0});
  parent->localEulerAngles({0, 0, 90});
  parent->localScale({2, 2, 2});
  const Ref<Transform> child = SceneObject::Create("Child")->transform();
  child->position({1, 2, 3});
  child->SetParent(parent);
  EXPECT_TRUE(Near(child->position(), {1, 2, 3}));
  EXPECT_TRUE(Near(child->lossyScale(), {1, 1, 1}));
  child->SetParent(nullptr);
  child->SetParent(parent, Keep::LocalValues);
  EXPECT_TRUE(Near(child->position(), {10 - 4, 2, 6}));
  EXPECT_TRUE(Near(FromEuler({20, 30, 40}) * glm::vec3(1, 0, 0),
                   FromEuler({0, 30, 0}) * (FromEuler({20, 0, 0}) * (FromEuler({0, 0, 40}) * glm::vec3(1, 0, 0)))));
  EXPECT_TRUE(Near(ToEuler(FromEuler({350, 200, 100})), {350, 200, 100}));
  EXPECT_TRUE(Near(LookRotation({1, 0, 0}) * glm::vec3(0, 0, 1), {1, 0, 0}));
}

TEST_F(Scene, RectanglesFollowTheirAnchorsAtOnce) {
  const Ref<RectTransform> parent =
      SceneObject::Create("Parent", nullptr, SceneObject::Shape::Rectangle)->rectTransform();
  parent->sizeDelta({400, 200});
  const Ref<RectTransform> child = SceneObject::Create("Child", parent)->rectTransform();
  child->anchorMin({0, 0});
  child->anchorMax({1, 1});
  child->offsetMin({10, 20});
  child->offsetMax({-30, -40});
  EXPECT_EQ(child->size(), glm::vec2(360, 140));
  EXPECT_TRUE(Near(child->GetWorldCorners()[0], {-190, -80, 0}));
  parent->sizeDelta({600, 200});
  EXPECT_EQ(child->size(), glm::vec2(560, 140));
  child->SetPivotInPlace({0, 1});
  EXPECT_TRUE(Near(child->GetWorldCorners()[0], {-290, -80, 0}));
  child->SetInsetFromEdge(Edge::Right, 5, 50);
  EXPECT_TRUE(Near(child->GetWorldCorners()[2], {295, 60, 0}));
}

}  // namespace
}  // namespace engine
