#pragma once

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/Geometry.h"

// Draws rectangles with a picture by SDL and OpenGL alone, in a window of its own. The game's frames are compared with
// this. The picture has "picture" pixels on each side.
class BareProgram {
 public:
  explicit BareProgram(glm::vec2 screen, int picture = 2048)
      : _screen(screen),
        _picture(static_cast<float>(picture)),
        _outerWindow(SDL_GL_GetCurrentWindow()),
        _outerContext(SDL_GL_GetCurrentContext()) {
    _window = SDL_CreateWindow("", 0, 0, static_cast<int>(screen.x), static_cast<int>(screen.y), SDL_WINDOW_OPENGL);
    _context = SDL_GL_CreateContext(_window);
    uint32_t names[4];
    glGenVertexArrays(1, &names[0]);
    glBindVertexArray(names[0]);
    glGenBuffers(1, &names[1]);
    glBindBuffer(GL_ARRAY_BUFFER, names[1]);
    glVertexAttribPointer(0, 4, GL_FLOAT, false, sizeof(glm::vec4), nullptr);
    glEnableVertexAttribArray(0);
    glGenTextures(1, &names[2]);
    glBindTexture(GL_TEXTURE_2D, names[2]);
    const std::vector<uint32_t> pixels(static_cast<size_t>(picture * picture), 0xff808080);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture, picture, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    const uint32_t program = glCreateProgram();
    glAttachShader(program, Compile(GL_VERTEX_SHADER,
                                    "#version 300 es\nlayout(location = 0) in vec4 v; out vec2 uv;\n"
                                    "void main() { gl_Position = vec4(v.xy, 0.0, 1.0); uv = v.zw; }"));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER,
                                    "#version 300 es\nprecision highp float; uniform sampler2D t; in vec2 uv;\n"
                                    "out vec4 color; void main() { color = texture(t, uv); }"));
    glLinkProgram(program);
    glUseProgram(program);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glViewport(0, 0, static_cast<int>(screen.x), static_cast<int>(screen.y));
    SDL_GL_MakeCurrent(_outerWindow, _outerContext);
  }
  ~BareProgram() {
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
  }

  // Draws rectangles in pixels of the screen, the topmost last, and returns how many seconds that took.
  double Draw(const std::vector<engine::Rect>& rectangles) {
    SDL_GL_MakeCurrent(_window, _context);
    const auto start = std::chrono::steady_clock::now();
    _vertices.clear();
    for (const engine::Rect& rectangle : rectangles) {
      for (const glm::vec2 part : {glm::vec2{0, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 1}, {1, 0}}) {
        const glm::vec2 corner = (rectangle.min() + rectangle.size() * part) / _screen * 2.0f - 1.0f;
        _vertices.emplace_back(corner, rectangle.size() * part / _picture);
      }
    }
    glClearColor(0.06f, 0.24f, 0.22f, 1.0f);
    glClear(GL_COLOR_BUFFER_BIT);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_vertices.size() * sizeof(glm::vec4)), _vertices.data(),
                 GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(_vertices.size()));
    glFinish();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    SDL_GL_MakeCurrent(_outerWindow, _outerContext);
    return passed.count();
  }

 private:
  static uint32_t Compile(GLenum stage, const char* source) {
    const uint32_t shader = glCreateShader(stage);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    return shader;
  }

  glm::vec2 _screen;
  float _picture;
  SDL_Window* _outerWindow;
  SDL_GLContext _outerContext;
  SDL_Window* _window;
  SDL_GLContext _context;
  std::vector<glm::vec4> _vertices;
};

inline double MedianOf(std::vector<double>& values) {
  std::nth_element(values.begin(), values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2), values.end());
  return values[values.size() / 2];
}
