#include "engine/render/RenderDevice.h"

#include <epoxy/gl.h>

#include <bit>
#include <glm/gtc/type_ptr.hpp>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Window.h"
#include "engine/render/PictureDifference.h"
#include "engine/render/TextureFiles.h"
#include "engine/render/TextureFormats.h"

namespace engine {

namespace {

RenderDevice* opened = nullptr;

const ShaderProperty kMainTexture("_MainTex");
constexpr int kSpareUnit = 16;  // the first texture unit that no shader uses

struct DeviceFormat {
  GLint stored;
  GLenum channels;
  GLenum type;
};

DeviceFormat FormatOf(TextureFormat format) {
  switch (format) {
    case TextureFormat::RGB8:
      return {GL_RGB8, GL_RGB, GL_UNSIGNED_BYTE};
    case TextureFormat::RG8:
      return {GL_RG8, GL_RG, GL_UNSIGNED_BYTE};
    case TextureFormat::R8:
    case TextureFormat::Alpha8:
      return {GL_R8, GL_RED, GL_UNSIGNED_BYTE};
    case TextureFormat::RGBAHalf:
      return {GL_RGBA16F, GL_RGBA, GL_HALF_FLOAT};
    case TextureFormat::RGHalf:
      return {GL_RG16F, GL_RG, GL_HALF_FLOAT};
    case TextureFormat::RGBA8:
    case TextureFormat::BGRA8:
      break;
  }
  return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE};
}

uint64_t Mixed(uint64_t hash, uint64_t value) {
  hash ^= value + 0x9e3779b97f4a7c15u + (hash << 6) + (hash >> 2);
  return hash * 0xff51afd7ed558ccdu;
}

uint32_t Compile(GLenum stage, const std::string& source, const std::string& name) {
  const uint32_t shader = glCreateShader(stage);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint isFine = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
  if (isFine) return shader;
  char log[2048] = "";
  glGetShaderInfoLog(shader, sizeof(log), nullptr, log);
  LogError("Shader " + name + (stage == GL_VERTEX_SHADER ? ", vertex: " : ", fragment: ") + log);
  glDeleteShader(shader);
  return 0;
}

void Upload(GLenum kind, uint32_t buffer, const void* data, size_t size) {
  glBindBuffer(kind, buffer);
  glBufferData(kind, static_cast<GLsizeiptr>(size), data, GL_STREAM_DRAW);
}

template <class T>
void PointTo(int place, int parts, GLenum type, bool isFraction, size_t offset) {
  glVertexAttribPointer(place, parts, type, isFraction, sizeof(T), reinterpret_cast<const void*>(offset));
}

// Limits drawing to a box until the next call; null: no limit.
void LimitTo(const PixelBox* box) {
  if (!box) return glDisable(GL_SCISSOR_TEST);
  const glm::ivec2 size = box->size();
  glEnable(GL_SCISSOR_TEST);
  glScissor(box->min.x, box->min.y, size.x, size.y);
}

}  // namespace

RenderDevice& RenderDevice::Get() {
  if (!opened) {
    Window::Open();
    opened = new RenderDevice;
  }
  return *opened;
}

RenderDevice::RenderDevice() {
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_maxTextureSize);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glFrontFace(GL_CW);
  glDisable(GL_DITHER);
  glDepthFunc(GL_LEQUAL);
  glDisable(GL_BLEND);
  _state.blend = BlendMode::None;

  glGenVertexArrays(1, &_arrays);
  glBindVertexArray(_arrays);
  glGenBuffers(1, &_vertices);
  glGenBuffers(1, &_extras);
  glGenBuffers(1, &_corners);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _corners);
  glBindBuffer(GL_ARRAY_BUFFER, _vertices);
  PointTo<Vertex>(0, 3, GL_FLOAT, false, offsetof(Vertex, position));
  PointTo<Vertex>(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
  PointTo<Vertex>(2, 2, GL_FLOAT, false, offsetof(Vertex, uv2));
  PointTo<Vertex>(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
  for (int place = 0; place < 4; ++place) glEnableVertexAttribArray(place);
  glBindBuffer(GL_ARRAY_BUFFER, _extras);
  PointTo<VertexExtras>(4, 2, GL_FLOAT, false, offsetof(VertexExtras, uv3));
  PointTo<VertexExtras>(5, 2, GL_FLOAT, false, offsetof(VertexExtras, uv4));
  PointTo<VertexExtras>(6, 3, GL_FLOAT, false, offsetof(VertexExtras, normal));

  glGenTextures(1, &_white);
  glBindTexture(GL_TEXTURE_2D, _white);
  const uint32_t white = ~uint32_t{0};
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

void RenderDevice::FixLook(DrawCall& call) {
  const Material& material = *call.material;
  const DrawState state = material.state();
  uint64_t look = Mixed(material.instanceId(), material.shader()->instanceId());
  look = Mixed(look, static_cast<uint64_t>(state.blend) * 4 + static_cast<uint64_t>(state.cull));
  const bool showsOwnPart = call.texture && call.material == Material::Standard().get();
  call.textureVersion = showsOwnPart ? call.texture->_version : 0;
  const auto addTexture = [&look](const Texture* texture) {
    if (!texture) return;
    look = Mixed(look, Mixed(texture->instanceId(), texture->_version));
    TextureFiles::MarkSeen(*texture);
  };
  if (showsOwnPart) {
    look = Mixed(look, call.texture->instanceId());
    TextureFiles::MarkSeen(*call.texture);
  } else {
    addTexture(call.texture);
  }
  for (const ShaderValues* values : std::initializer_list<const ShaderValues*>{&material, &Material::Globals()}) {
    look = Mixed(look, values->_version);
    for (const ShaderValues::Value& value : values->_values) addTexture(value.texture.get());
  }
  call.movesVertices = false;
  for (const Shader::Pass& pass : material.shader()->_passes) {
    if (pass.usesTime) look = Mixed(look, std::bit_cast<uint64_t>(Clock::time()));
    call.movesVertices |= pass.movesVertices;
  }
  call.look = look;
}

// ---- Programs

bool RenderDevice::Build(Shader& shader, int number) {
  Shader::Pass& pass = shader._passes[number];
  if (pass.program) return true;
  if (pass.isBroken) return false;
  pass.isBroken = true;
  const uint32_t vertex = Compile(GL_VERTEX_SHADER, pass.vertex, shader.name());
  const uint32_t fragment = Compile(GL_FRAGMENT_SHADER, pass.fragment, shader.name());
  if (!vertex || !fragment) return false;
  const uint32_t program = glCreateProgram();
  glAttachShader(program, vertex);
  glAttachShader(program, fragment);
  glLinkProgram(program);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  GLint isFine = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &isFine);
  if (!isFine) {
    char log[2048] = "";
    glGetProgramInfoLog(program, sizeof(log), nullptr, log);
    LogError("Shader " + shader.name() + ": " + log);
    glDeleteProgram(program);
    return false;
  }

  glUseProgram(_program = program);
  GLint count = 0;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
  int unit = 0;
  for (GLint i = 0; i < count; ++i) {
    char name[128];
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(program, i, sizeof(name), nullptr, &size, &type, name);
    const int location = glGetUniformLocation(program, name);
    std::string_view plain(name);
    plain = plain.substr(0, plain.find('['));
    if (plain == "_ViewProjection") {
      pass.viewProjection = location;
    } else if (plain == "_Time") {
      pass.time = location;
      pass.usesTime = true;
    } else if (plain == "_MainTexBias") {
      pass.bias = location;
    } else {
      Shader::Uniform uniform{ShaderProperty(plain).id(), location, type, size, -1};
      if (type == GL_SAMPLER_2D) glUniform1i(location, uniform.unit = unit++);
      pass.uniforms.push_back(uniform);
    }
  }
  pass.usesExtras = glGetAttribLocation(program, "vertexUv3") >= 0 || glGetAttribLocation(program, "vertexUv4") >= 0 ||
                    glGetAttribLocation(program, "vertexNormal") >= 0;
  pass.program = program;
  pass.isBroken = false;
  return true;
}

bool RenderDevice::UsesExtras(Shader& shader, int pass) {
  return Build(shader, pass) && shader._passes[pass].usesExtras;
}

void RenderDevice::Free(Shader& shader) {
  if (!opened) return;
  for (const Shader::Pass& pass : shader._passes) {
    if (!pass.program) continue;
    glDeleteProgram(pass.program);
    if (opened->_program == pass.program) opened->_program = 0;
  }
}

void RenderDevice::SetValues(Shader::Pass& pass, const DrawCall& call) {
  const Material& material = *call.material;
  const ShaderValues& globals = Material::Globals();
  const uint64_t values = Mixed(material._version, globals._version);
  const bool isSame = pass.material == material.instanceId() && pass.values == values;
  pass.material = material.instanceId();
  pass.values = values;
  for (const Shader::Uniform& uniform : pass.uniforms) {
    if (isSame && uniform.unit < 0) continue;
    const ShaderValues::Value* value = material.Find(uniform.property);
    if (!value) value = globals.Find(uniform.property);
    if (uniform.unit >= 0) {
      const Texture* texture = value ? value->texture.get() : nullptr;
      if (uniform.property == kMainTexture.id()) {
        if (call.texture) texture = call.texture;
        if (pass.bias >= 0) glUniform1f(pass.bias, texture ? texture->_mipMapBias : 0.0f);
      }
      Bind(uniform.unit, const_cast<Texture*>(texture));
      continue;
    }
    static const ShaderValues::Value kNothing{-1};
    const glm::vec4& vector = value ? value->vector : kNothing.vector;
    const std::vector<float>& array = value ? value->array : kNothing.array;
    switch (uniform.type) {
      case GL_FLOAT:
        if (array.empty()) {
          glUniform1f(uniform.location, vector.x);
        } else {
          glUniform1fv(uniform.location, std::min<int>(uniform.count, static_cast<int>(array.size())), array.data());
        }
        break;
      case GL_FLOAT_VEC2:
        glUniform2fv(uniform.location, 1, &vector.x);
        break;
      case GL_FLOAT_VEC3:
        glUniform3fv(uniform.location, 1, &vector.x);
        break;
      case GL_FLOAT_VEC4:
        glUniform4fv(uniform.location, 1, &vector.x);
        break;
      case GL_INT:
      case GL_BOOL:
        glUniform1i(uniform.location, static_cast<int>(vector.x));
        break;
      default:
        break;
    }
  }
}

// ---- Textures

void RenderDevice::Bind(int unit, Texture* texture) {
  uint32_t handle = _white;
  if (texture) {
    texture->Decode();
    TextureFiles::MarkSeen(*texture);
    if (texture->_changed || texture->_sampling) Prepare(*texture);
    if (texture->_handle) handle = texture->_handle;
  }
  if (_bound[unit] == handle) return;
  _bound[unit] = handle;
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, handle);
}

void RenderDevice::Allocate(Texture& texture, const void* pixels) {
  const DeviceFormat format = FormatOf(texture._options.format);
  if (texture._shownWidth == 0) {
    const auto longest = static_cast<uint32_t>(std::max(texture._width, texture._height));
    // Makes room for the picture and all of its mip-maps at once. Otherwise the device would make new room for each
    // one, and copy the others.
    glTexStorage2D(GL_TEXTURE_2D, texture._options.mipMaps ? std::bit_width(longest) : 1, format.stored, texture._width,
                   texture._height);
    texture._shownWidth = texture._width;
    texture._shownHeight = texture._height;
  }
  if (!pixels) return;
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, texture._width, texture._height, format.channels, format.type, pixels);
}

// Makes most mip-maps here and not on the graphics device, since a device that draws in software needs a tenth of a
// second before it makes its first mip-map.
void RenderDevice::MakeMipMaps(const Texture& texture) {
  if (texture._pixels.empty() || IsHalf(texture._options.format)) {
    glGenerateMipmap(GL_TEXTURE_2D);
    return;
  }
  const DeviceFormat format = FormatOf(texture._options.format);
  int width = texture._width, height = texture._height;
  auto mipMaps = TextureFiles::TakeMipMaps(texture);
  if (mipMaps.empty()) {
    mipMaps = engine::MakeMipMaps(texture._pixels.data(), width, height, BytesPerPixel(texture._options.format));
  }
  for (int level = 1; level <= std::ssize(mipMaps); ++level) {
    width = std::max(1, width / 2);
    height = std::max(1, height / 2);
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, width, height, format.channels, format.type, mipMaps[level - 1].data());
  }
}

void RenderDevice::Prepare(Texture& texture) {
  if (texture._width <= 0) return;
  const bool isResized = texture._shownWidth != texture._width || texture._shownHeight != texture._height;
  if (texture._changed && isResized) Free(texture);
  const bool isNew = !texture._handle;
  if (isNew) glGenTextures(1, &texture._handle);
  // Uses a unit that no shader reads, since the other units hold the textures that are about to be drawn.
  glActiveTexture(GL_TEXTURE0 + kSpareUnit);
  glBindTexture(GL_TEXTURE_2D, texture._handle);
  const TextureOptions& options = texture._options;
  if (texture._changed) {
    Allocate(texture, texture._pixels.empty() ? nullptr : texture._pixels.data());
    if (options.mipMaps) MakeMipMaps(texture);
    if (!texture._readable) texture._pixels = std::vector<uint8_t>();  // {} would keep the memory
    texture._changed = false;
  }
  if (texture._sampling) {
    const GLint wrap = options.wrap == WrapMode::Repeat   ? GL_REPEAT
                       : options.wrap == WrapMode::Mirror ? GL_MIRRORED_REPEAT
                                                          : GL_CLAMP_TO_EDGE;
    const bool isPoint = options.filter == FilterMode::Point;
    const GLint between = options.filter == FilterMode::Trilinear ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR_MIPMAP_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, isPoint ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isPoint ? GL_NEAREST : options.mipMaps ? between : GL_LINEAR);
    texture._sampling = false;
  }
  if (!isNew) return;
  if (options.format == TextureFormat::Alpha8) {
    for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
      glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }
  } else if (options.format == TextureFormat::BGRA8) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
  }
}

void RenderDevice::Upload(Texture& texture, int x, int y, int width, int height, const void* pixels) {
  Prepare(texture);
  const DeviceFormat format = FormatOf(texture._options.format);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, format.channels, format.type, pixels);
  if (texture._options.mipMaps) glGenerateMipmap(GL_TEXTURE_2D);
}

void RenderDevice::Free(Texture& texture) {
  if (!texture._handle) return;
  if (opened) {
    glDeleteTextures(1, &texture._handle);
    for (uint32_t& bound : opened->_bound) {
      if (bound == texture._handle) bound = 0;
    }
  }
  texture._handle = 0;
  texture._shownWidth = texture._shownHeight = 0;
  texture._sampling = true;
}

std::vector<uint8_t> RenderDevice::PixelsOf(const Texture& texture) {
  texture.Decode();
  if (texture._options.format == TextureFormat::RGBA8 && !texture._pixels.empty()) return texture._pixels;
  const size_t count = static_cast<size_t>(texture._width) * texture._height;
  std::vector<uint8_t> rgba(count * 4);
  if (!texture._pixels.empty()) {
    UnpackPixels(texture._pixels.data(), count, texture._options.format, rgba.data());
  } else if (texture._handle) {
    // Draws the texture into a target first, since not every format can be read back.
    const auto target = RenderTarget::Create(texture._width, texture._height);
    const auto copy = Material::Create();
    copy->blend(BlendMode::None);
    DrawList list;
    list.BeginView(glm::mat4(1.0f));
    DrawCall& call = list.Continue(copy.get(), &texture, DrawCall::Stencil::None, false);
    const Painter::Room room = list.Add(call, 3, 3);
    for (uint32_t i = 0; i < 3; ++i) {
      const glm::vec2 place(i == 2 ? 2.0f : 0.0f, i == 1 ? 2.0f : 0.0f);
      room.vertices[i] = {glm::vec3(place * 2.0f - 1.0f, 0.0f), place};
      room.corners[i] = i;
    }
    Get().Submit(list, target.get());
    return Get().ReadPixels(*target, 0, 0, texture._width, texture._height);
  }
  return rgba;
}

// ---- Targets

bool RenderDevice::CanDrawInto(TextureFormat format) {
  if (IsHalf(format)) {
    return epoxy_has_gl_extension("GL_EXT_color_buffer_half_float") ||
           epoxy_has_gl_extension("GL_EXT_color_buffer_float");
  }
  return format != TextureFormat::BGRA8 && format != TextureFormat::Alpha8;
}

glm::ivec2 RenderDevice::Bind(RenderTarget* target) {
  if (!target) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return Window::size();
  }
  if (target->_changed || target->_sampling || !target->_handle) {
    target->_pixels = std::vector<uint8_t>();
    target->_readable = false;
    Prepare(*target);
  }
  if (target->_framebuffer) {
    glBindFramebuffer(GL_FRAMEBUFFER, target->_framebuffer);
    return {target->_width, target->_height};
  }
  glGenFramebuffers(1, &target->_framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, target->_framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target->_handle, 0);
  if (target->hasDepth()) {
    glGenRenderbuffers(1, &target->_depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, target->_depthBuffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, target->_width, target->_height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, target->_depthBuffer);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
    LogError("The graphics device can't draw into " + target->name());
  }
  glClearColor(0.0f, 0.0f, 0.0f, 0.0f);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  return {target->_width, target->_height};
}

void RenderDevice::Free(RenderTarget& target) {
  if (opened && target._framebuffer) glDeleteFramebuffers(1, &target._framebuffer);
  if (opened && target._depthBuffer) glDeleteRenderbuffers(1, &target._depthBuffer);
  target._framebuffer = target._depthBuffer = 0;
}

void RenderDevice::Clear(RenderTarget& target, const Color& color) {
  Bind(&target);
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  ++target._version;
}

std::vector<uint8_t> RenderDevice::ReadPixels(const RenderTarget& target, int x, int y, int width, int height) {
  std::vector<uint8_t> rgba(static_cast<size_t>(width) * height * 4);
  Bind(const_cast<RenderTarget*>(&target));
  if (!IsHalf(target._options.format)) {
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
    return rgba;
  }
  std::vector<float> fractions(rgba.size());
  glReadPixels(x, y, width, height, GL_RGBA, GL_FLOAT, fractions.data());
  std::transform(fractions.begin(), fractions.end(), rgba.begin(),
                 [](float fraction) { return static_cast<uint8_t>(std::clamp(fraction, 0.0f, 1.0f) * 255.0f + 0.5f); });
  return rgba;
}

// ---- Drawing

void RenderDevice::Set(const DrawState& state) {
  if (state == _state) return;
  if (state.blend != _state.blend) {
    if (state.blend == BlendMode::None) {
      glDisable(GL_BLEND);
    } else {
      if (_state.blend == BlendMode::None) glEnable(GL_BLEND);
      switch (state.blend) {
        case BlendMode::Add:
          glBlendFunc(GL_ONE, GL_ONE);
          break;
        case BlendMode::Multiply:
          glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
          break;
        case BlendMode::Screen:
          glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
          break;
        default:
          glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
      }
    }
  }
  if (state.cull != _state.cull) {
    if (state.cull == CullMode::None) {
      glDisable(GL_CULL_FACE);
    } else {
      glEnable(GL_CULL_FACE);
      glCullFace(state.cull == CullMode::Front ? GL_FRONT : GL_BACK);
    }
  }
  if (state.depth != _state.depth) (state.depth ? glEnable : glDisable)(GL_DEPTH_TEST);
  if (state.alphaOnly != _state.alphaOnly) {
    const GLboolean colors = state.alphaOnly ? GL_FALSE : GL_TRUE;
    glColorMask(colors, colors, colors, GL_TRUE);
  }
  _state = state;
}

void RenderDevice::Set(DrawCall::Stencil stencil) {
  if (stencil == _stencil) return;
  using Stencil = DrawCall::Stencil;
  if (_stencil == Stencil::Write) {
    const GLboolean colors = _state.alphaOnly ? GL_FALSE : GL_TRUE;
    glColorMask(colors, colors, colors, GL_TRUE);
  }
  _stencil = stencil;
  if (stencil == Stencil::None) {
    glDisable(GL_STENCIL_TEST);
    return;
  }
  glEnable(GL_STENCIL_TEST);
  glStencilFunc(stencil == Stencil::Write ? GL_ALWAYS : stencil == Stencil::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 1);
  glStencilOp(GL_KEEP, GL_KEEP, stencil == Stencil::Write ? GL_REPLACE : GL_KEEP);
  if (stencil == Stencil::Write) glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
}

void RenderDevice::Draw(const DrawView& view, const DrawCall& call) {
  Shader& shader = view.replacement ? *view.replacement : *call.material->shader();
  const int number = std::min(call.pass, shader.passCount() - 1);
  if (!Build(shader, number)) return;
  Shader::Pass& pass = shader._passes[number];
  if (_program != pass.program) glUseProgram(_program = pass.program);
  // Sets view and time for each call, since a program still has those of its last use.
  glUniformMatrix4fv(pass.viewProjection, 1, GL_FALSE, glm::value_ptr(view.viewProjection));
  if (pass.time >= 0) glUniform1f(pass.time, static_cast<float>(Clock::time()));
  SetValues(pass, call);
  Set(view.replacement ? pass.state : call.material->state(number));
  Set(call.stencil);
  if (call.hasExtras != _hasExtras) {
    for (int place = 4; place < 7; ++place) {
      (call.hasExtras ? glEnableVertexAttribArray : glDisableVertexAttribArray)(place);
    }
    _hasExtras = call.hasExtras;
  }
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.cornerCount), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(call.firstCorner * sizeof(uint32_t)));
}

void RenderDevice::Submit(const DrawList& list, RenderTarget* target, const PixelBox* part) {
  const glm::ivec2 size = Bind(target);
  if (list.vertices.size() > 0) {
    engine::Upload(GL_ARRAY_BUFFER, _vertices, list.vertices.data(), list.vertices.size() * sizeof(Vertex));
    engine::Upload(GL_ELEMENT_ARRAY_BUFFER, _corners, list.corners.data(), list.corners.size() * sizeof(uint32_t));
  }
  if (list.extras.size() > 0) {
    engine::Upload(GL_ARRAY_BUFFER, _extras, list.extras.data(), list.extras.size() * sizeof(VertexExtras));
  }
  bool needsDepth = false;
  for (size_t i = 0; i < list.calls.size(); ++i) {
    needsDepth |= list.calls[i].material->state().depth;
  }

  constexpr PixelBox kNothing;
  for (size_t v = 0; v < list.views.size(); ++v) {
    const DrawView& view = list.views[v];
    const bool isSeen = view.firstCall >= list.firstSeen;
    LimitTo(isSeen ? part : &kNothing);
    const glm::vec2 corner = glm::round(view.area.min() * glm::vec2(size));
    const glm::vec2 extent = glm::round(view.area.max() * glm::vec2(size)) - corner;
    glViewport(static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(extent.x),
               static_cast<int>(extent.y));
    GLbitfield clears = 0;
    if (view.clearsColor) clears |= GL_COLOR_BUFFER_BIT;
    if (view.clearsDepth && needsDepth) clears |= GL_DEPTH_BUFFER_BIT;
    if (view.clearsStencil) clears |= GL_STENCIL_BUFFER_BIT;
    if (clears && isSeen) {
      // Clearing ignores the borders of the view, so it is limited to them here.
      const PixelBox whole{{0, 0}, size}, area{corner, corner + extent};
      const PixelBox cleared = area.Within(part ? *part : whole);
      if (area != whole) LimitTo(&cleared);
      const Color& color = view.clearColor;
      glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
      glClear(clears);
      if (area != whole) LimitTo(part);
    }
    for (uint32_t i = 0; i < view.callCount; ++i) Draw(view, list.calls[view.firstCall + i]);
    // Resets the stencil mask and the alpha setting. Otherwise only a part of the next view would be cleared.
    Set(DrawCall::Stencil::None);
    if (_state.alphaOnly) Set(DrawState{});
  }
  LimitTo(nullptr);
  if (target) {
    ++target->_version;
    if (target->_options.mipMaps) {
      Bind(0, nullptr);
      Bind(0, target);
      glActiveTexture(GL_TEXTURE0);
      glGenerateMipmap(GL_TEXTURE_2D);
    }
  }
}

}  // namespace engine
