/*
 * Checks tweens that change the parts of a screen, from alpha and text to meshes and materials,
 * and then fades and an input blocker that work over several frames. The first test calls
 * SampleTween directly and needs no frames. The others start a fade through a helper and move time
 * on with Frame. The first frame after that shows only the start, so time counts from the second.
 */
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Slider.h"
#include "harness/FreshGame.h"
#include "harness/StillUI.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORInputBlocker.h"
#include "tween/ZORLayoutElementTweener.h"
#include "tween/ZORMaterialColorNamedTweener.h"
#include "tween/ZORMaterialFloatValueTweener.h"
#include "tween/ZORNumericLabelTweener.h"
#include "tween/ZORSizeDeltaTweener.h"
#include "tween/ZORSliderValueTweener.h"
#include "tween/ZORTweenManager.h"
#include "tween/ZORTweenerExtensions.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {
namespace {

using Easing = ZORTweenerBase::TweenEasing;

class ScreenTweenTest : public FreshGame {
 protected:
  void SetUp() override { Add<ZORTweenManager>(); }
  // The manager gets the same length for both of its times. Leftovers are freed after the update,
  // when the tweens have had their turn.
  void Frame(float seconds = 0.1f) {
    ZORTweenManager::instance()->DoUpdate({seconds, seconds});
    engine::Leftovers::Free();
  }
  // The object is a rectangle, so a test can also ask the new part for its rectTransform.
  template <class T>
  engine::Ref<T> AddToScreen() {
    return engine::SceneObject::Create("Part", nullptr, engine::SceneObject::Shape::Rectangle)->AddComponent<T>();
  }
};

TEST_F(ScreenTweenTest, EachKindChangesItsTargetAndStopsAtTheEnd) {
  // This easing overshoots, but the value must stop at its end.
  const ZORTweenTiming timing{.easing = Easing::BackOut};
  const engine::Color red{1, 0, 0, 1};
  const engine::Color blue{0, 0, 1, 0};

  const auto group = AddToScreen<engine::CanvasGroup>();
  // BackOut gives about 1.08 at 0.7, which would make the alpha 0.54.
  ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 0.5f, group, timing)->SampleTween(0.7f);
  EXPECT_EQ(group->alpha(), 0.5f);

  const auto slider = AddToScreen<engine::Slider>();
  ZORSliderValueTweener::GetPooledTween(0.0f, 0.75f, slider)->SampleTween(1.0f);
  EXPECT_EQ(slider->value(), 0.75f);

  const auto element = AddToScreen<engine::LayoutElement>();
  ZORLayoutElementTweener::GetPooledTween(0.0f, 40.0f, element, ZORLayoutElementTweenerProperty::MinHeight)
      ->SampleTween(0.5f);
  EXPECT_EQ(element->minHeight(), 20.0f);

  const auto label = AddToScreen<engine::Label>();
  const ZORNumericLabelTweener::ValueFormatter format(
      [](float value) { return std::to_string(std::lround(value)) + " XP"; });
  ZORNumericLabelTweener::GetPooledTween(0.0f, 250.0f, label, format)->SampleTween(1.0f);
  EXPECT_EQ(label->text(), "250 XP");

  const auto image = AddToScreen<engine::Image>();
  ZAVUIGraphicColorTweener::GetPooledTween(red, blue, image)->SampleTween(0.5f);
  EXPECT_EQ(image->color(), (engine::Color{0.5f, 0, 0.5f, 0.5f}));
  const auto rect = image->rectTransform();
  ZORAnchoredPositionTweener::GetPooledTween({0, 0}, {8, 4}, rect)->SampleTween(0.5f);
  EXPECT_EQ(rect->anchoredPosition(), glm::vec2(4, 2));
  ZORSizeDeltaTweener::GetPooledTween({0, 0}, {8, 4}, rect)->SampleTween(1.0f);
  EXPECT_EQ(rect->size(), glm::vec2(8, 4));

  const auto mesh = engine::Mesh::Create();
  // The mesh has three vertices and no colours of its own yet, and the tween must write one colour
  // for each vertex.
  mesh->vertices(std::vector<glm::vec3>(3));
  ZORVertexColorTweener::GetPooledTween(red, blue, mesh)->SampleTween(1.0f);
  EXPECT_EQ(mesh->colors(), std::vector<engine::Color>(3, blue));

  auto material = engine::Material::Create(nullptr);
  ZORMaterialColorNamedTweener::GetPooledTween(red, blue, material, "_Glow")->SampleTween(1.0f);
  EXPECT_EQ(material->GetColor("_Glow"), blue);
  const auto strength = ZORMaterialFloatValueTweener::GetPooledTween(0.0f, 2.0f, material, "_Strength");
  strength->SampleTween(0.5f);
  EXPECT_EQ(material->GetFloat("_Strength"), 1.0f);
  // The test gives up its material before the last sample. The tween must not fail on that and
  // still reports its end value.
  material = nullptr;
  engine::Leftovers::Free();
  strength->SampleTween(1.0f);
  EXPECT_EQ(strength->value(), 2.0f);
}

TEST_F(ScreenTweenTest, FadesToAnAlphaOrSetsItAtOnce) {
  int done = 0;
  const engine::Callback<> count([&] { ++done; });
  const auto group = AddToScreen<engine::CanvasGroup>();
  // Without animation the alpha is set and the callback runs before FadeTo returns, in spite of
  // the duration of 2 seconds. With no group the callback isn't called, so done stays 1.
  ZORTweenerExtensions::FadeTo(group, 0.25f, false, {.duration = 2.0f, .onComplete = count});
  EXPECT_EQ(group->alpha(), 0.25f);
  EXPECT_EQ(done, 1);
  ZORTweenerExtensions::FadeTo(engine::Ref<engine::CanvasGroup>(), 0.25f, true, {.onComplete = count});
  EXPECT_EQ(done, 1);

  const engine::Ref<engine::Graphic> image = AddToScreen<engine::Image>();
  // The fade changes the alpha and leaves the colour: Clear ends as Black. The last two frames
  // make 1.1 seconds, more than the duration, so the tween completes in the second of them.
  image->color(engine::Color::Clear);
  ZORTweenerExtensions::FadeTo(image, 1.0f, true, {.duration = 1.0f, .onComplete = count});
  Frame();
  Frame(0.5f);
  EXPECT_EQ(image->alpha(), 0.5f);
  Frame(0.6f);
  EXPECT_EQ(image->color(), engine::Color::Black);
  EXPECT_EQ(done, 2);
}

TEST_F(ScreenTweenTest, ABlockerCoversTheScreenUntilItIsTakenAway) {
  const auto root = StillUI::Create()->transform();
  const auto original = AddToScreen<engine::Image>()->object();
  ZORInputBlocker blocker(original);
  blocker.SetEnabled(true);
  ASSERT_EQ(root->childCount(), 1);
  const auto image = root->GetChild(0)->GetComponent<engine::Image>();
  EXPECT_EQ(image->alpha(), 0.0f);

  int done = 0;
  blocker.SetDimmed(true, engine::Callback<>([&] { ++done; }));
  Frame();
  Frame(0.065f);
  EXPECT_NEAR(image->alpha(), 0.375f, 0.001f);
  EXPECT_EQ(done, 0);
  // Taking the blocker away in the middle of the fade must still run the fade's callback, or code
  // that waits for it would wait for ever. The cover leaves the root at once, without another
  // frame.
  blocker.SetEnabled(false);
  EXPECT_EQ(done, 1);
  EXPECT_EQ(root->childCount(), 0);
}

}  // namespace
}  // namespace ZOR
