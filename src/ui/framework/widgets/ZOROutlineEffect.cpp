#include "ui/framework/widgets/ZOROutlineEffect.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZOROutlineEffect)
ENGINE_COMPONENT(ZORRawImageOutlineEffect)

using engine::RenderTarget;
using engine::TextureFormat;

namespace {

const engine::ShaderProperty kTextureRect("_TextureRect");
const engine::ShaderProperty kTexelSize("_Target_TexelSize");
const engine::ShaderProperty kOutlineWidth("_OutlineWidth");
const engine::ShaderProperty kSampleOffset("_SampleOffset");
const engine::ShaderProperty kSampleCount("_SampleCount");
const engine::ShaderProperty kSampleWeights("_SampleWeights");
const engine::ShaderProperty kCutoutFade("_Cutout_Fade_Texels");
const engine::ShaderProperty kCutoutInset("_Cutout_Inset_Texels");

// The passes of the shader that makes the outline.
enum Pass { FindEdges, SpreadDistances, DrawBand, Blur, CutOut };

struct Shared {
  enum class Support : uint8_t { Unknown, Yes, No };
  Support support = Support::Unknown;
  int32_t numFailedInstances = 0;
  std::shared_ptr<engine::Material> outlineGenerateMaterial;
  std::shared_ptr<engine::Material> outlineRenderMaterial;
};
engine::PerGame<Shared> TheShared;

bool IsSupported() {
  Shared& shared = *TheShared;
  if (shared.support != Shared::Support::Unknown) return shared.support == Shared::Support::Yes;
  const auto generate = engine::Assets::Load<engine::Shader>("shaders/outline_generate");
  const auto render = engine::Assets::Load<engine::Shader>("shaders/outline");
  const bool isSupported =
      generate && render && generate->isSupported() && RenderTarget::IsSupported(TextureFormat::RG8) &&
      RenderTarget::IsSupported(TextureFormat::RGBAHalf) && RenderTarget::IsSupported(TextureFormat::RGHalf);
  shared.support = isSupported ? Shared::Support::Yes : Shared::Support::No;
  if (!isSupported) {
    ZORLogger::LogErrorFormatAsException(
        "ZOROutlineEffect: device does not support all required [Render]TextureFormats and/or Shaders. Disabling "
        "outline effects for this session.");
    return false;
  }
  shared.outlineGenerateMaterial = engine::Material::Create(generate);
  shared.outlineRenderMaterial = engine::Material::Create(render);
  return true;
}

// Returns the weights of the pixels that a blur mixes: one half of a bell curve, from its middle outwards. Both halves
// together sum to 1. With an even number of samples, the middle has no weight.
std::vector<float> GaussianWeights(int32_t samples) {
  constexpr float kReach = 2.546f;  // where the curve ends, in standard deviations
  const bool isOdd = samples % 2 == 1;
  const int32_t count = (samples + 2) / 2;
  std::vector<float> weights(static_cast<size_t>(count), 0.0f);
  float sum = 0.0f;
  for (int32_t i = isOdd ? 0 : 1; i < count; ++i) {
    const auto at = static_cast<float>(i);
    const float x =
        isOdd ? kReach * at / (static_cast<float>(count) - 0.5f) : kReach * (at - 0.5f) / static_cast<float>(count - 1);
    weights[static_cast<size_t>(i)] = std::exp(-x * x * 0.5f);
    sum += weights[static_cast<size_t>(i)] * (i == 0 ? 1.0f : 2.0f);
  }
  for (float& weight : weights) weight /= sum;
  return weights;
}

glm::vec2 WorldSize(const ZOROutlineEffectBase& effect) {
  return RectTransformExtensions::GetWorldRect(*effect.rectTransform()).size();
}

}  // namespace

engine::Ref<engine::Graphic> ZOROutlineEffect::FindTarget() const {
  return GetComponent<engine::Image>();
}

engine::Ref<engine::Graphic> ZORRawImageOutlineEffect::FindTarget() const {
  return GetComponent<engine::RawImage>();
}

engine::Rect ZOROutlineEffectBase::PictureRect() const {
  return rectTransform()->rect();
}

engine::Rect ZOROutlineEffect::PictureRect() const {
  const engine::Rect all = ZOROutlineEffectBase::PictureRect();
  const engine::Ref<engine::Image> image = GetComponent<engine::Image>();
  if (!image->preserveAspect()) return all;
  const glm::vec2 picture = image->mainTexture()->size();
  const glm::vec2 size = picture * std::min(all.width / picture.x, all.height / picture.y);
  const glm::vec2 corner = all.min() + (all.size() - size) * rectTransform()->pivot();
  return {corner.x, corner.y, size.x, size.y};
}

bool ZOROutlineEffectBase::ShouldShowOutline() const {
  return enabled() && targetImage && targetImage->enabled();
}

void ZOROutlineEffectBase::OnEnable() {
  if (!ShouldShowOutline()) return;
  if (outlineImage) {
    outlineImage->object()->SetActive(true);
  } else {
    SetupOutline();
  }
}

// The outline is removed when this component, its object or the picture was switched off. When only a parent was
// switched off, the outline is kept, because the picture will show again.
void ZOROutlineEffectBase::OnDisable() {
  if (!enabled() || !object()->isActive() || (targetImage && !targetImage->enabled())) return CleanupOutline();
  if (outlineImage) outlineImage->object()->SetActive(false);
}

void ZOROutlineEffectBase::SetupOutline() {
  if (isInstanceDisabledDueToFailure || !IsSupported()) return;
  const engine::Ref<engine::SceneObject> outline =
      engine::SceneObject::Create("ZOROutlineEffect_Outline", targetImage->transform());
  outline->transform()->SetAsFirstSibling();
  outlineImage = outline->AddComponent<engine::RawImage>();
  outlineImage->material(TheShared->outlineRenderMaterial);
  outlineImage->maskable(targetImage->maskable());
  outlineImage->takesTouches(false);
  outlineImage->enabled(false);  // switched on when the outline has been drawn
  needsRendering = true;
}

void ZOROutlineEffectBase::CleanupOutline() {
  if (outlineImage) outlineImage->object()->Destroy();
  outlineImage = nullptr;
}

void ZOROutlineEffectBase::OnLateFrame() {
  if (!outlineImage || !targetImage) return;
  outlineImage->object()->SetActive(targetImage->enabled());
  const int64_t frame = engine::Clock::frameCount();
  const bool hasSettled = worldSizeChangeRenderFramecount >= 0 &&
                          frame - worldSizeChangeRenderFramecount > NUM_FRAMES_BEFORE_DELAYED_WORLD_SIZE_RERENDER;
  needsRendering = needsRendering || hasSettled || targetImage->mainTexture() != lastTargetTexture;
  if (!ShouldShowOutline()) return;
  outlineImage->color(multiplyColorWithTargetColor ? outlineColor * targetImage->color() : outlineColor);
  if (needsRendering) RenderOutline();
}

void ZOROutlineEffectBase::OnRectChanged() {
  if (!outlineImage || !ShouldShowOutline()) return;
  const glm::vec2 size = WorldSize(*this);
  if (size == lastWorldSizeRendered || size.x <= 0.0f || size.y <= 0.0f) return;
  const float before = glm::length(lastWorldSizeRendered);
  if (std::abs(before - glm::length(size)) > before * PERCENTAGE_THRESHOLD_FOR_IMMEDIATE_WORLD_SIZE_RERENDER) {
    needsRendering = true;
  } else {
    worldSizeChangeRenderFramecount = engine::Clock::frameCount();
  }
}

void ZOROutlineEffectBase::RenderOutline() {
  try {
    if (!TryToRender()) return;
    needsRendering = false;
    numFailedRenderingAttempts = 0;
  } catch (...) {
    ZORLogger::LogErrorFormat("ZOROutlineEffect: Render Exception - {0}", engine::Describe(std::current_exception()));
    if (++numFailedRenderingAttempts >= MAX_FAILED_RENDERING_ATTEMPTS_BEFORE_DISABLE) OnRenderingFailed();
  }
}

void ZOROutlineEffectBase::OnRenderingFailed() {
  needsRendering = false;
  isInstanceDisabledDueToFailure = true;
  CleanupOutline();
  Shared& shared = *TheShared;
  if (shared.support == Shared::Support::No) return;
  ZORLogger::LogError("ZOROutlineEffect: Disabling instance after hitting rendering failure limit.");
  if (++shared.numFailedInstances < MAX_DISABLED_EFFECTS_DUE_TO_FAILURE_BEFORE_GLOBAL_DISABLE) return;
  shared.support = Shared::Support::No;
  ZORLogger::LogErrorFormatAsException(
      "ZOROutlineEffect: Disabling for rest of session due to hitting max disabled instance limit!");
}

// False while the picture has no size yet.
bool ZOROutlineEffectBase::TryToRender() {
  const std::shared_ptr<engine::Texture> picture = targetImage->mainTexture();
  lastTargetTexture = picture;
  outlineImage->texture(nullptr);
  outlineImage->enabled(false);
  if (!picture) return true;
  const engine::Rect place = PictureRect();
  const float border = solidOutlineSize + blurryOutlineExtraSize;
  if (place.width <= 0.0f || place.height <= 0.0f || border <= 0.0f) return false;

  const glm::vec2 size = place.size() + 2.0f * border;
  engine::RectTransform& outline = *outlineImage->rectTransform();
  outline.SetSize(size);
  outline.localPosition({place.center(), 0.0f});

  // The outline gets the resolution of the picture. When the picture's resolution is very different from the screen's,
  // the outline gets the screen's resolution.
  float texelsPerUnit = picture->size().x / place.width;
  const engine::Ref<ZAVUIManagerBase> ui = ZAVUIManagerBase::instance();
  const float pixels = ui ? RectTransformExtensions::GetScreenSpaceRect(outline, *ui->uiCamera).width
                          : RectTransformExtensions::GetWorldRect(outline).width;
  const float texels = texelsPerUnit * size.x, texelsPerPixel = texels / pixels;
  const bool isFar = texelsPerPixel < MIN_OUTLINE_TEXELS_PER_PIXEL || texelsPerPixel > MAX_OUTLINE_TEXELS_PER_PIXEL;
  const float wanted = isFar ? 1.25f * pixels : texels;
  texelsPerUnit *= std::clamp(wanted, MIN_OUTLINE_TEXTURE_SIZE, MAX_OUTLINE_TEXTURE_SIZE) / texels;

  outlineImage->texture(Generate(picture, size, texelsPerUnit));
  outlineImage->enabled(true);
  lastWorldSizeRendered = WorldSize(*this);
  worldSizeChangeRenderFramecount = -1;
  return true;
}

std::shared_ptr<engine::Texture> ZOROutlineEffectBase::Generate(const std::shared_ptr<engine::Texture>& picture,
                                                                glm::vec2 size, float texelsPerUnit) const {
  const glm::vec2 texels = glm::round(size * texelsPerUnit);
  const auto make = [&texels](TextureFormat format, engine::FilterMode filter) {
    return RenderTarget::Create(static_cast<int>(texels.x), static_cast<int>(texels.y), RenderTarget::Depth::None,
                                {.format = format, .filter = filter});
  };
  const std::shared_ptr<engine::Material>& maker = TheShared->outlineGenerateMaterial;
  const float border = (solidOutlineSize + blurryOutlineExtraSize) * texelsPerUnit;
  maker->SetVector(kTextureRect, {border / texels, 1.0f - 2.0f * border / texels});
  maker->SetVector(kTexelSize, {1.0f / texels, 0.0f, 0.0f});

  // Each pixel finds its distance from the picture's edge by comparing itself with its neighbours, first with distant
  // ones, then with nearer ones.
  auto from = make(TextureFormat::RGBAHalf, engine::FilterMode::Point);
  auto to = make(TextureFormat::RGBAHalf, engine::FilterMode::Point);
  engine::Graphics::Blit(picture, *from, maker, FindEdges);
  const float reach = std::max(solidOutlineSize * texelsPerUnit, MIN_JFA_DISTANCE);
  for (int step = static_cast<int>(std::ceil(std::log2(reach + 1.0f))) - 1; step >= 0; --step) {
    const float distance = std::exp2(static_cast<float>(step));
    for (const glm::vec2 offset : {glm::vec2(distance, 0.0f), glm::vec2(0.0f, distance)}) {
      maker->SetVector(kSampleOffset, {offset, 0.0f, 0.0f});
      engine::Graphics::Blit(from, *to, maker, SpreadDistances);
      std::swap(from, to);
    }
  }

  auto band = make(TextureFormat::RGHalf, engine::FilterMode::Bilinear);
  maker->SetFloat(kOutlineWidth, solidOutlineSize * texelsPerUnit);
  engine::Graphics::Blit(from, *band, maker, DrawBand);

  const float blur = 2.0f * blurryOutlineExtraSize * texelsPerUnit;
  const int32_t samples = std::min(static_cast<int32_t>(std::lround(blur)), BLUR_PASS_MAX_SAMPLE_COUNT);
  if (samples >= 2) {
    auto blurred = make(TextureFormat::RGHalf, engine::FilterMode::Bilinear);
    maker->SetFloat(kSampleCount, static_cast<float>(samples));
    maker->SetFloatArray(kSampleWeights, GaussianWeights(samples));
    const float distance = blur / static_cast<float>(samples);
    for (const glm::vec2 offset : {glm::vec2(distance, 0.0f), glm::vec2(0.0f, distance)}) {
      maker->SetVector(kSampleOffset, {offset, 0.0f, 0.0f});
      engine::Graphics::Blit(band, *blurred, maker, Blur);
      std::swap(band, blurred);
    }
  }

  const float fade = std::clamp(cutoutFadeWidthTexels, 0.0f, reach);
  maker->SetFloat(kCutoutFade, cutoutDisable ? -1.0f : fade);
  maker->SetFloat(kCutoutInset, cutoutInsetExtraTexels + fade * cutoutInsetPercent);
  const auto finished =
      RenderTarget::Create(static_cast<int>(texels.x), static_cast<int>(texels.y), RenderTarget::Depth::None,
                           {.format = TextureFormat::RG8, .mipMaps = true, .filter = engine::FilterMode::Trilinear});
  engine::Graphics::Blit(band, *finished, maker, CutOut);
  return finished;
}

void ZOROutlineEffectBase::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("outlineColor", outlineColor);
  fields("multiplyColorWithTargetColor", multiplyColorWithTargetColor);
  fields("solidOutlineSize", solidOutlineSize);
  fields("blurryOutlineExtraSize", blurryOutlineExtraSize);
  fields("cutoutFadeWidthTexels", cutoutFadeWidthTexels);
  fields("cutoutInsetPercent", cutoutInsetPercent);
  fields("cutoutInsetExtraTexels", cutoutInsetExtraTexels);
  fields("cutoutDisable", cutoutDisable);
}

}  // namespace ZOR
