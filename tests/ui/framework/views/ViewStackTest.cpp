/*
 * Tests the stack of views that a UI manager keeps: the order of callbacks, the end of animations,
 * what a cover hides, and how the UI follows a changed screen. A LoggedView writes its callbacks
 * into the fixture's log, and a test compares that log as one string. Reading the log through Log
 * also empties it, so a comparison covers what happened since the last reading. Tweens move only
 * when a test calls Run, which lets a test look at a view in the middle of its animation.
 * Reactions let a test call the manager from inside a callback.
 */
#include <map>
#include <random>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/render/Screen.h"
#include "engine/ui/PointerSystem.h"
#include "harness/FreshGame.h"
#include "harness/StillUI.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/views/ZORPresentationParams.h"

namespace ZOR {
namespace {

using engine::Ref;
using engine::Screen;

// A view that logs each of its callbacks. A test can set a reaction to a callback, such as dismissing the view.
class LoggedView : public engine::Component, public virtual ZAVIPresentableUIView, public virtual ZAVIFullScreenCover {
 public:
  void ViewWillBeShown() override { Tell("comes"); }
  void ViewWasShown() override { Tell("is here"); }
  void ViewWillBeDismissed() override { Tell("goes"); }
  void ViewWasDismissed() override { Tell("is gone"); }
  bool HandleBackButtonPressed() override {
    // Claims the key press, which the manager passes on as the result of
    // OnAndroidBackButtonPressed.
    Tell("back");
    return true;
  }
  Ref<ZORPresentationParams> GetPresentationParams() override { return params; }
  Ref<engine::Transform> GetPresentationTarget() override { return nullptr; }
  bool IsCovering() const override { return covers; }
  void DoUpdate(ZORTimeVals) override { ++updates; }

  // Logs first and reacts afterwards, so callbacks that a reaction causes stand after the line
  // that caused them. The reaction is taken out of the map before it runs, because it may lead
  // back to the same callback of this view.
  void Tell(const std::string& what) {
    log->push_back(name() + " " + what);
    const auto reaction = reactions.find(what);
    if (reaction != reactions.end()) std::exchange(reaction->second, nullptr)();
  }

  std::vector<std::string>* log = nullptr;
  std::map<std::string, engine::Callback<>> reactions;  // each reaction runs only once
  // Null for a view that opens and closes without an animation.
  Ref<ZORPresentationParams> params;
  bool covers = false;
  int updates = 0;
};

class HeadUp : public engine::Component, public virtual ZAVIPersistentUI {};

// Makes persistentViews public, so that a test can add a head-up display to it.
class StackUI : public StillUI {
 public:
  using StillUI::persistentViews;
};

class ViewStackTest : public FreshGame {
 protected:
  ViewStackTest() {
    Screen::Simulate(Screen::Device{.width = 1080, .height = 1920});
    const auto object = engine::SceneObject::Create("UI", nullptr, engine::SceneObject::Shape::Rectangle);
    ui = object->AddComponent<StackUI>();
    // The manager's own rectangle serves as the root, so the views from Make become its children.
    ui->uiRoot = ui->rectTransform();
    ui->DoFirstUpdate();
  }
  // The simulated screen is shared by the whole program, so it has to be taken back before other
  // tests run.
  ~ViewStackTest() override { Screen::Simulate(std::nullopt); }

  Ref<LoggedView> Make(const std::string& name, bool moves = true) {
    const auto view = engine::SceneObject::Create(name, ui->uiRoot)->AddComponent<LoggedView>();
    view->log = &log;
    if (moves) view->params = params;
    return view;
  }
  engine::Callback<> Note(const std::string& what) {
    return engine::Callback<>([this, what] { log.push_back(what); });
  }
  // Advances the tweens in steps of 0.05 seconds, but not the UI manager. The manager's first
  // update would end the animations that the tests want to observe.
  void Run(float seconds) {
    for (float time = 0.0f; time < seconds; time += 0.05f) tweens->DoUpdate({0.05f, 0.05f});
  }
  // Returns and clears the log.
  std::string Log() { return engine::Join(std::exchange(log, {}), ", "); }

  // Members are set up before the constructor's body runs, so the tween manager exists before the
  // UI does.
  const Ref<ZORTweenManager> tweens = Add<ZORTweenManager>();
  const std::shared_ptr<ZORPresentationParams> params = engine::Make<ZORPresentationParams>();
  std::vector<std::string> log;
  Ref<StackUI> ui;
};

TEST_F(ViewStackTest, CallsBackInOrder) {
  const auto menu = Make("menu");
  ui->ShowView(menu, {.onComplete = Note("shown")});
  EXPECT_EQ(Log(), "menu comes");
  EXPECT_TRUE(ui->IsViewAnimating());
  EXPECT_FALSE(ui->OnAndroidBackButtonPressed());
  // Positions count from the middle of the canvas, so a value below minus half its height puts the
  // menu past the lower edge, where it starts its way in.
  EXPECT_LT(menu->transform()->localPosition().y, -ZAVUIManager::GetCanvasSize().y / 2);
  // The menu is already opening, so this call adds no second "menu comes" to the log.
  ui->ShowView(menu);
  Run(0.3f);
  EXPECT_EQ(Log(), "menu is here, shown");
  EXPECT_EQ(menu->transform()->localPosition().y, 0.0f);
  EXPECT_TRUE(ui->OnAndroidBackButtonPressed());

  EXPECT_TRUE(ui->DismissView(menu, {.onComplete = Note("dismissed")}));
  // The first call has already started the dismissal, so there is nothing left to dismiss. A view
  // that is leaving no longer counts as displayed, although its object stays active until the
  // animation ends.
  EXPECT_FALSE(ui->DismissView(menu));
  ui->ShowView(menu);  // a view can't be shown again while it is leaving
  EXPECT_FALSE(ui->IsViewDisplayed(menu));
  EXPECT_FALSE(ui->WillAnyViewBeShowing());
  EXPECT_EQ(Log(), "menu back, menu goes");
  Run(0.3f);
  EXPECT_EQ(Log(), "menu is gone, dismissed");
  EXPECT_FALSE(ui->IsViewDisplayed());
  EXPECT_FALSE(menu->object()->isActive());
}

TEST_F(ViewStackTest, AViewWithoutAnAnimationOpensAtOnce) {
  const auto menu = Make("menu", false);
  ui->ShowView(menu, {.onComplete = Note("shown")});
  ui->DismissView(menu, {.onComplete = Note("dismissed")});
  // Nothing calls Run here, so the whole sequence has to happen inside the two calls, with each
  // onComplete after the view's own callback.
  EXPECT_EQ(Log(), "menu comes, menu is here, shown, menu goes, menu is gone, dismissed");
}

TEST_F(ViewStackTest, AViewCanBeDismissedWhileItOpens) {
  const auto menu = Make("menu");
  ui->ShowView(menu, {.onComplete = Note("shown")});
  Run(0.1f);
  const float height = menu->transform()->localPosition().y;
  // A dismissal during the opening first reports the opening as finished, so "is here" and "shown"
  // still come before "goes". The view starts to leave from the height it has reached and doesn't
  // jump to its final place.
  ui->DismissView(menu);
  EXPECT_EQ(Log(), "menu comes, menu is here, shown, menu goes");
  EXPECT_EQ(menu->transform()->localPosition().y, height);
  Run(0.3f);
  EXPECT_EQ(Log(), "menu is gone");
}

TEST_F(ViewStackTest, OpeningAnotherViewEndsTheAnimationOfTheFirst) {
  const auto first = Make("first"), second = Make("second");
  ui->ShowView(first);
  ui->ShowView(second);
  EXPECT_EQ(Log(), "first comes, first is here, second comes");
  // The first view is put at its final place at once, as its animation was cut short.
  EXPECT_EQ(first->transform()->localPosition().y, 0.0f);

  // The first view now lies under one that is still opening. With ignoreViewState off the manager
  // refuses to dismiss it, while the default lets it go from below the top.
  EXPECT_FALSE(ui->DismissView(first, {.ignoreViewState = false}));
  EXPECT_TRUE(ui->DismissView(first));
  EXPECT_EQ(ui->GetTopDisplayedView(), second);
}

TEST_F(ViewStackTest, CallbacksMayPushAndDismiss) {
  const auto menu = Make("menu"), tip = Make("tip"), prompt = Make("prompt");
  // The menu shows the tip while the menu itself is still opening. The tip must stand above the menu.
  menu->reactions["comes"] = {ui, [&] { ui->ShowView(tip); }};
  // The tip is shown from inside this very call, before the menu's opening is over. Showing a view
  // normally ends the opening of the one before it, but here both go on side by side, and the log
  // further down has the tip arriving first.
  ui->ShowView(menu);
  EXPECT_EQ(ui->GetTopmostUI(), tip);
  EXPECT_EQ(Log(), "menu comes, tip comes");

  // The tip dismisses itself as soon as it has arrived. When the tip is gone, the prompt is shown.
  tip->reactions["is here"] = {ui, [&] { ui->DismissView(tip); }};
  tip->reactions["is gone"] = {ui, [&] { ui->ShowView(prompt); }};
  Run(0.3f);
  EXPECT_EQ(Log(), "tip is here, tip goes, menu is here");
  Run(0.3f);
  EXPECT_EQ(Log(), "tip is gone, prompt comes");
  EXPECT_EQ(ui->GetTopmostUI(), prompt);
  EXPECT_FALSE(ui->IsViewTypeDisplayed(typeid(StackUI)));
  Run(0.3f);
  EXPECT_FALSE(ui->IsViewAnimating());

  // The view is dismissed twice: by its own callback and by the test.
  const auto hasty = Make("hasty");
  hasty->reactions["is here"] = {ui, [&] { ui->DismissView(hasty); }};
  ui->ShowView(hasty);
  // This call ends the opening, which triggers "is here", whose reaction dismisses the view. When
  // control returns, the view is already leaving, so the outer call reports false and "hasty goes"
  // is logged once.
  EXPECT_FALSE(ui->DismissView(hasty));
  Run(0.3f);
  // Starts with the arrival of the prompt, because the log was not read after the prompt came to
  // rest.
  EXPECT_EQ(Log(), "prompt is here, hasty comes, hasty is here, hasty goes, hasty is gone");

  // Showing "wanted" makes "late" arrive at once, and the callback of "late" shows "wanted" as well.
  const auto late = Make("late"), wanted = Make("wanted");
  late->reactions["is here"] = {ui, [&] { ui->ShowView(wanted); }};
  ui->ShowView(late);
  ui->ShowView(wanted);
  // The inner call opens the view while the outer one is still at work. The outer call must notice
  // this, or "wanted comes" would appear twice.
  EXPECT_EQ(Log(), "late comes, late is here, wanted comes");
}

TEST_F(ViewStackTest, FailingAndDestroyedViewsBlockNothing) {
  const auto menu = Make("menu"), lost = Make("lost");
  // The exception must not leave the manager halfway through ShowView: the menu still arrives and
  // its onComplete still runs.
  menu->reactions["comes"] = {ui, [] { throw std::runtime_error("no text"); }};
  ui->ShowView(menu, {.onComplete = Note("shown")});
  ui->ShowView(lost);
  // A view destroyed while it opens never reports its arrival, yet its animation must not count as
  // running forever.
  lost->object()->Destroy();
  Run(0.3f);
  EXPECT_EQ(Log(), "menu comes, menu is here, shown, lost comes");
  EXPECT_FALSE(ui->IsViewAnimating());
  // Here the exception comes from the caller's own callback, at the end of the dismissal, and the
  // view must still leave the stack.
  ui->DismissView(menu, {.onComplete = {ui, [] { throw std::runtime_error("no text"); }}});
  Run(0.3f);
  EXPECT_FALSE(ui->IsViewDisplayed());
}

TEST_F(ViewStackTest, ClipsPlayInTheirOwnTime) {
  const auto clip = engine::Make<engine::AnimationClip>();
  clip->curves = {{.field = "scale", .keys = engine::Curve({{.time = 0.0f, .value = 0.9f}, {.time = 0.6f}})}};
  clip->OnFieldsChanged();
  const ZORPresentationParameter pop{.animationType = ZORPresentationAnimationType::AnimationClip, .animClip = clip};
  // The parameters set no duration, so it comes from the clip, whose last key lies at 0.6 seconds.
  EXPECT_FLOAT_EQ(pop.GetDuration(), 0.6f);
  EXPECT_FLOAT_EQ(ui->CreateTweener(Make("menu")->transform(), pop)->duration(), 0.6f);
}

TEST_F(ViewStackTest, ACoverSwitchesOffWhatItHides) {
  const auto hud = engine::SceneObject::Create("hud", ui->uiRoot)->AddComponent<HeadUp>();
  ui->persistentViews.Add(hud);
  const auto below = Make("below"), cover = Make("cover"), above = Make("above");
  cover->covers = true;
  // Lists the active objects in a fixed order, whatever their order on the stack. A view that was
  // made but not yet shown is active too, which is why "above" appears in the first result.
  const auto seen = [&] {
    std::string names;
    for (const auto& object : {hud->object(), below->object(), cover->object(), above->object()}) {
      if (object->isActive()) names += object->name() + " ";
    }
    return names;
  };

  ui->ShowView(below);
  ui->ShowView(cover);
  EXPECT_EQ(seen(), "hud below cover above ");  // the cover hides other views only after it has arrived
  // Opening this view ends the opening of the cover, so the cover arrives and hides what lies
  // under it.
  ui->ShowView(above);
  EXPECT_EQ(seen(), "cover above ");
  ui->DismissView(below);
  EXPECT_EQ(seen(), "cover above ");
  ui->DismissView(cover);
  // The cover is still in the list because its leaving animation has not run. "below" stays away,
  // as it was dismissed while it was hidden.
  EXPECT_EQ(seen(), "hud cover above ");  // other views show again as soon as the cover starts to leave
}

TEST_F(ViewStackTest, SeveralViewsCanBeDismissedAtOnce) {
  std::vector<Ref<LoggedView>> views;
  for (const char* name : {"a", "b", "c", "d"}) views.push_back(Make(name));
  for (const auto& view : views) ui->ShowView(view);
  Run(0.3f);
  // Leaves "d" in the middle of its leaving animation, so the next call meets one view at rest and
  // one that is already on its way out.
  ui->DismissView(views[3]);
  Log();
  ui->DismissToViewImmediately(views[1]);
  // "c" goes through both callbacks at once, while "d" has reported "goes" before and only has to
  // finish. The target "b" stays on the stack.
  EXPECT_EQ(Log(), "c goes, c is gone, d is gone");
  EXPECT_TRUE(ui->IsViewDisplayed(views[1]));
  ui->DismissAllViewsImmediately();
  // Views are dismissed from the bottom of the stack to the top.
  EXPECT_EQ(Log(), "a goes, a is gone, b goes, b is gone");
}

// Shows and dismisses random views, also from callbacks. Each view must get its callbacks in the right order, all
// animations must end, and only a cover may hide the head-up display.
TEST_F(ViewStackTest, AnyMixOfCallsEndsWell) {
  const std::vector<std::string> kSteps = {"comes", "is here", "goes", "is gone"};
  const auto hud = engine::SceneObject::Create("hud", ui->uiRoot)->AddComponent<HeadUp>();
  ui->persistentViews.Add(hud);
  for (unsigned seed = 0; seed < 300; ++seed) {
    // The seed alone decides the whole run, so the number of a failing round is enough to repeat
    // it.
    std::mt19937 random(seed);
    const auto pick = [&random](size_t count) { return random() % count; };
    std::vector<Ref<LoggedView>> views;
    for (const char* name : {"a", "b", "c", "d", "e"}) {
      views.push_back(Make(name, pick(3) > 0));
      views.back()->covers = pick(3) == 0;
    }
    // Does one random thing to one random view. The test calls it directly and also uses it as a
    // reaction, so calls to the manager can be nested.
    const auto act = [&] {
      const Ref<LoggedView> view = views[pick(views.size())];
      const size_t what = pick(8);
      if (what < 3) ui->ShowView(view);
      if (what == 3 || what == 4) ui->DismissView(view);
      if (what == 5) ui->DismissViewImmediately(view);
      if (what == 6) ui->DismissToViewImmediately(view);
      if (what == 7) ui->HandleScreenResize();
    };
    // Sets up to four reactions, fewer if the same view and step are picked twice. The index
    // starts at 1, so "comes" never gets one. Each reaction runs once, so a chain of them has to
    // end.
    for (int i = 0; i < 4; ++i) views[pick(views.size())]->reactions[kSteps[1 + pick(3)]] = {ui, act};
    for (int i = 0; i < 12; ++i) {
      act();
      if (pick(2)) Run(0.1f);
    }
    // Leaves time for the last animations and for those that remaining reactions start.
    Run(1.5f);

    const std::string all = engine::Join(log, ", ");
    std::map<char, size_t> steps;
    for (const std::string& line : std::exchange(log, {})) {
      // Names have one letter, so in "c goes" the view is line[0] and the step starts at the third
      // character. The count of each view goes round the four steps: after "is gone" its next
      // callback must be "comes" again.
      ASSERT_EQ(line.substr(2), kSteps[steps[line[0]]++ % kSteps.size()]) << line << " in " << all;
    }
    // A cover that is leaving doesn't count as displayed, so it hides nothing any more.
    const bool isCovered = std::any_of(views.begin(), views.end(), [this](const Ref<LoggedView>& view) {
      return view->covers && ui->IsViewDisplayed(view);
    });
    ASSERT_FALSE(ui->IsViewAnimating()) << all;
    ASSERT_EQ(hud->object()->isActive(), !isCovered) << all;
    // Reactions that have not run yet could show views again during the cleanup below. They also
    // refer to variables of this round and must not outlive it.
    for (const auto& view : views) view->reactions.clear();
    ui->DismissAllViewsImmediately();
    ASSERT_FALSE(ui->IsViewDisplayed()) << all;
    for (const auto& view : views) view->object()->Destroy();
    // The cleanup has logged dismissals as well, and these would upset the counting of steps in
    // the next round.
    log.clear();
  }
}

TEST_F(ViewStackTest, AdaptsWhenTheScreenChanges) {
  ui->eventSystem = Add<engine::PointerSystem>();
  int changes = 0;
  ui->DelHandleScreenSizeChanged += {ui, [&] { ++changes; }};
  const auto menu = Make("menu");
  ui->ShowView(menu);
  ui->DoUpdate({0.05f, 0.05f});  // the first update adapts the views to the screen and ends all animations
  EXPECT_EQ(Log(), "menu comes, menu is here");
  EXPECT_EQ(ui->eventSystem->dragThreshold(), 26);  // 15 pixels at 240 dpi are 26 pixels at this screen's 420 dpi
  EXPECT_EQ(changes, 1);
  ui->DoUpdate({0.05f, 0.05f});
  ui->DoUpdate({0.05f, 0.05f});
  // The later updates find the same screen, so the event is not raised again, while the menu still
  // gets each of the three updates.
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(menu->updates, 3);
  EXPECT_EQ(ui->GetCurrentDeviceAndOrientationString(), "phonePortrait");

  Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  ui->DoUpdate({0.05f, 0.05f});
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(ui->GetCurrentDeviceAndOrientationString(), "phoneLandscape");
}

TEST_F(ViewStackTest, KnowsTheShapeOfTheScreen) {
  using Ratio = ZORLayoutAspectRatios;
  // The limit lies just under 16:9, which is 1.7778. A ratio of 1777 / 1000 = 1.777 still counts
  // as SixteenNine, but 3553 / 2000 = 1.7765 already counts as FourThree. Longer screens such as
  // 2340 / 1080 = 2.17 stay with SixteenNine.
  const struct {
    int width, height;
    Ratio ratio;
  } kScreens[] = {{1080, 1920, Ratio::SixteenNine},
                  {1000, 1777, Ratio::SixteenNine},
                  {2000, 3553, Ratio::FourThree},
                  {1080, 2340, Ratio::SixteenNine},
                  {1536, 2048, Ratio::FourThree}};
  for (const auto& screen : kScreens) {
    Screen::Simulate(Screen::Device{.width = screen.width, .height = screen.height, .insets = {0, 0, 0, 54}});
    const ZORLayout layout = ZAVUIManagerBase::GetCurrentLayout(false);
    EXPECT_EQ(layout.aspectRatio, screen.ratio) << screen.width << " x " << screen.height;
    const glm::vec2 canvas = ZAVUIManagerBase::GetCanvasSize();
    // The shorter side of the canvas has 2048 units on each of these screens, whatever their
    // number of pixels.
    EXPECT_EQ(std::min(canvas.x, canvas.y), 2048.0f);
    // The offsets are stored, so they must be updated after each change of the simulated screen.
    ZAVUIManagerBase::UpdateSafeAreaEdgeOffsets();
    // The offset is in canvas units, and the scale factor turns it back into pixels. If 1080
    // pixels show 2048 units, the factor is about 0.527 and an inset of 54 pixels is about 102.4
    // units.
    EXPECT_NEAR(ZAVUIManagerBase::safeAreaTopOffset() * ZAVUIManagerBase::GetCanvasScaleFactor().y, 54.0f, 0.01f);
  }
}

}  // namespace
}  // namespace ZOR
