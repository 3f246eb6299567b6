#include "ui/framework/widgets/ZORNativeTextHandler.h"

#include "cards/atlas/ZORTexturePacker.h"
#include "cards/atlas/ZORTexturePackerResultsAndroidProxy.h"
#include "engine/core/Color32.h"
#include "engine/device/Java.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr const char* TEXT_RENDERER_ANDROID_CLASS_NAME = "com.kestrine.zavnativeandroidutils.ZORTextRendererCB";

// Android keeps a colour in one number: alpha in the highest byte, then red, green and blue.
int32_t ToAndroidColor(const engine::Color& color) {
  const auto part = [](float value, int shift) {
    return static_cast<uint32_t>(std::clamp(value * 255.0f, 0.0f, 255.0f)) << shift;
  };
  return static_cast<int32_t>(part(color.a, 24) | part(color.r, 16) | part(color.g, 8) | part(color.b, 0));
}

// Converts the phone's picture: textures begin with the lowest row, and their colours are multiplied by alpha.
std::shared_ptr<engine::Texture> MakeTexture(int32_t width, int32_t height, const std::vector<int32_t>& colors) {
  const auto texture = engine::Texture::Create(width, height);
  texture->name("ZORAndroidTextRendererAtlas");
  uint8_t* pixel = texture->pixels().data();
  for (int32_t y = height - 1; y >= 0; --y) {
    for (int32_t x = 0; x < width; ++x) {
      const auto color = static_cast<uint32_t>(colors[static_cast<size_t>(y) * static_cast<size_t>(width) + x]);
      const uint32_t alpha = color >> 24;
      for (const int shift : {16, 8, 0}) *pixel++ = static_cast<uint8_t>((color >> shift & 255) * alpha / 255);
      *pixel++ = static_cast<uint8_t>(alpha);
    }
  }
  texture->Apply(engine::Pixels::Drop);
  return texture;
}

// Handles one request. The phone first measures the texts and calls PackRectangles to arrange them. Then it draws the
// texts and calls OnNativeTextRendered with the picture.
class ZORAndroidTextRendererLogicCB : public engine::JavaProxy {
 public:
  ZORAndroidTextRendererLogicCB(std::vector<std::string> argTexts,
                                ZORNativeTextHandler::OnNativeTextAtlasCreated argTextRenderedCB)
      : JavaProxy(TEXT_RENDERER_ANDROID_CLASS_NAME),
        texts(std::move(argTexts)),
        textRenderedCB(std::move(argTextRenderedCB)) {
    On("PackRectangles", &ZORAndroidTextRendererLogicCB::PackRectangles);
    On("OnNativeTextRendered", &ZORAndroidTextRendererLogicCB::OnNativeTextRendered);
  }

 private:
  std::shared_ptr<JavaProxy> PackRectangles(const engine::JavaObject& dimensions) {
    const auto widths = dimensions.Call<std::vector<float>>("GetPackedX");
    const auto heights = dimensions.Call<std::vector<float>>("GetPackedY");
    std::vector<glm::vec2> sizes;
    for (size_t i = 0; i < std::min(widths.size(), heights.size()); ++i) sizes.emplace_back(widths[i], heights[i]);
    return engine::Make<ZORTexturePackerResultsAndroidProxy>(ZORTexturePacker::PackRectangles(
        sizes, ZORTexturePacker::DEFAULT_STARTING_SIZE, ZORTexturePacker::DEFAULT_STARTING_SIZE,
        ZORTexturePacker::DEFAULT_PADDING, engine::Graphics::maxTextureSize(), /*argShouldNormalizeRects=*/false));
  }

  void OnNativeTextRendered(const engine::JavaObject& atlas) {
    const auto width = atlas.Call<int32_t>("GetAtlasWidth"), height = atlas.Call<int32_t>("GetAtlasHeight");
    const auto colors = atlas.Call<std::vector<int32_t>>("GetAtlasColors");
    const auto list = [&atlas](const char* name) { return atlas.Call<std::vector<float>>(name); };
    const auto x = list("GetPackedX"), y = list("GetPackedY");
    const auto widths = list("GetPackedWidths"), heights = list("GetPackedHeights");

    const auto isComplete = [this](const std::vector<float>& one) { return one.size() == texts.size(); };
    if (width <= 0 || height <= 0 || colors.size() != static_cast<size_t>(width) * static_cast<size_t>(height) ||
        !isComplete(x) || !isComplete(y) || !isComplete(widths) || !isComplete(heights)) {
      ZORLogger::LogErrorFormat("The phone drew {0} texts incompletely", texts.size());
      textRenderedCB(nullptr);
      return;
    }
    textRenderedCB(
        std::make_shared<ZORNativeTextAtlas>(texts, MakeTexture(width, height, colors), x, y, widths, heights));
  }

  const std::vector<std::string> texts;
  const ZORNativeTextHandler::OnNativeTextAtlasCreated textRenderedCB;
};

}  // namespace

ZORNativeTextAtlas::ZORNativeTextAtlas(const std::vector<std::string>& texts, std::shared_ptr<engine::Texture> texture,
                                       const std::vector<float>& x, const std::vector<float>& y,
                                       const std::vector<float>& widths, const std::vector<float>& heights) {
  const glm::vec2 size = texture->size();
  atlasTexture = std::move(texture);
  for (size_t i = 0; i < texts.size(); ++i) {
    atlasDictionary[texts[i]] = {x[i] / size.x, y[i] / size.y, widths[i] / size.x, heights[i] / size.y};
  }
}

void ZORNativeTextHandler::RenderTextToAtlas(const std::vector<std::string>& texts, float fontSize, float maximumWidth,
                                             OnNativeTextAtlasCreated callback, const engine::Color& color) {
  if (texts.empty()) return callback(nullptr);
  std::vector<std::string> encoded;
  for (const std::string& text : texts) encoded.push_back(ZORUtil::EncodeStringForAndroidJava(text));
  const engine::JavaClass renderer("com.kestrine.zavnativeandroidutils.ZORTextRenderer");
  renderer.Call("RenderText", encoded, fontSize, maximumWidth,
                engine::Make<ZORAndroidTextRendererLogicCB>(texts, std::move(callback)),
                ToAndroidColor(color == engine::Color::Clear ? engine::Color::Black : color));
}

}  // namespace ZOR
