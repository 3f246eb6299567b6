#include "engine/render/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Xml.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureFiles.h"
#include "engine/scene/Fields.h"

namespace engine {

std::shared_ptr<Asset> TextureFiles::LoadTexture(const std::string& path) {
  std::string file;
  for (const char* extension : {".png", ".jpg"}) {
    if (file.empty()) file = Assets::FullPath(path + extension);
  }
  if (file.empty()) return nullptr;
  TextureOptions options;
  const Xml notes = NotesOn(path);
  options.mipMaps = notes.Attribute("mipMaps") != "false";
  if (const auto wrap = FromName<WrapMode>(notes.Attribute("wrap"))) options.wrap = *wrap;
  if (const auto filter = FromName<FilterMode>(notes.Attribute("filter"))) options.filter = *filter;
  std::shared_ptr<Texture> texture(new Texture(options), LetGo{});
  texture->_file = file;
  return texture;
}

std::shared_ptr<Asset> TextureFiles::LoadSprite(const std::string& path) {
  std::shared_ptr<Texture> texture = Assets::Load<Texture>(path);
  if (!texture) return nullptr;
  const Xml notes = NotesOn(path);
  Sprite::Options options;
  field_text::ParseNumbers(notes.Attribute("borders"), &options.borders.x, 4);
  field_text::ParseNumbers(notes.Attribute("pivot"), &options.pivot.x, 2);
  field_text::ParseNumbers(notes.Attribute("pixelsPerUnit"), &options.pixelsPerUnit, 1);
  return Sprite::Create(std::move(texture), {}, options);
}

Xml TextureFiles::NotesOn(const std::string& path) {
  std::string text, error;
  Xml notes;
  if (Assets::ReadFile(path + ".xml", text) && !Xml::Parse(text, notes, &error)) {
    LogError(path + ".xml: " + error);
  }
  return notes;
}

namespace {

ENGINE_ASSET_LOADER(Texture, TextureFiles::LoadTexture, ".png", ".jpg")
ENGINE_ASSET_LOADER(Sprite, TextureFiles::LoadSprite, ".png", ".jpg")

}  // namespace

std::shared_ptr<Sprite> Sprite::Create(std::shared_ptr<Texture> texture, const Rect& rect, const Options& options) {
  std::shared_ptr<Sprite> sprite = Make<Sprite>();
  sprite->_texture = std::move(texture);
  sprite->_rect = rect;
  sprite->_options = options;
  return sprite;
}

std::shared_ptr<Sprite> Sprite::Create(std::shared_ptr<Texture> texture) {
  return Create(std::move(texture), {}, Options{});
}

Rect Sprite::rect() const {
  if (_rect.width > 0.0f || !_texture) return _rect;
  const glm::vec2 size = _texture->size();
  return {0.0f, 0.0f, size.x, size.y};
}

Rect Sprite::uvRect() const {
  if (_rect.width <= 0.0f || !_texture) return {0.0f, 0.0f, 1.0f, 1.0f};
  const glm::vec2 size = _texture->size();
  return Rect::FromCorners(_rect.min() / size, _rect.max() / size);
}

}  // namespace engine
