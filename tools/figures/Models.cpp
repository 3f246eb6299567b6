#include "Models.h"

#include <cmath>
#include <cstdio>

namespace {

struct Vector {
  double x = 0, y = 0, z = 0;
};
Vector operator+(Vector a, Vector b) {
  return {a.x + b.x, a.y + b.y, a.z + b.z};
}
Vector operator*(Vector a, double f) {
  return {a.x * f, a.y * f, a.z * f};
}

// A mesh made of cards. A card is 1 wide and 1.5 high, y points up, and the viewer looks along z.
class Model {
 public:
  explicit Model(std::vector<Vector> bones) : _bones(std::move(bones)) {}

  // Adds a card with this middle. "right" and "up" point to the right and upper edge of its front, which shows a face
  // or a back. The other side is always a back.
  enum class Shows { Front, Back };
  void Add(int bone, Vector middle, Vector right, Vector up, double size, Shows shows = Shows::Front) {
    const Vector across = right * (size * .5), along = up * (size * .75);
    const Vector corners[] = {middle + across * -1 + along, middle + across + along, middle + across * -1 + along * -1,
                              middle + across + along * -1};
    AddSide(bone, corners, shows == Shows::Front ? _nextFace++ : 0);
    const Vector behind[] = {corners[1], corners[0], corners[3], corners[2]};
    AddSide(bone, behind, 0);
  }
  // Adds a card that faces the viewer, turned to the left by some degrees.
  void AddFlat(int bone, Vector middle, double turn, double size, Shows shows = Shows::Front) {
    const double angle = turn * M_PI / 180;
    Add(bone, middle, {std::cos(angle), std::sin(angle), 0}, {-std::sin(angle), std::cos(angle), 0}, size, shows);
  }

  std::string Finish() const {
    std::string poses;
    for (const Vector& bone : _bones) {
      char text[160];
      std::snprintf(text, sizeof text, "1 0 0 0 0 1 0 0 0 0 1 0 %g %g %g 1 ", -bone.x, -bone.y, -bone.z);
      poses += text;
    }
    return "<Mesh vertices=\"" + _vertices + "\"\n triangles=\"" + _triangles + "\"\n uv=\"" + _uv + "\"\n bones=\"" +
           _boneNumbers + "\"\n weights=\"" + _weights + "\"\n bindPoses=\"" + poses + "\"/>\n";
  }

 private:
  // The texture coordinates are numbers for the card and its corner. The game replaces these numbers by the place of
  // the card's picture.
  void AddSide(int bone, const Vector* corners, int face) {
    char text[160];
    for (int corner = 0; corner < 4; ++corner) {
      const int code = face * 4 + corner;
      std::snprintf(text, sizeof text, "%.4f %.4f %.4f ", corners[corner].x, corners[corner].y, corners[corner].z);
      _vertices += text;
      std::snprintf(text, sizeof text, "%.2f %.2f ", code % 20 / 20., code / 20 / 20.);
      _uv += text;
      _boneNumbers += std::to_string(bone) + " 0 0 0 ";
      _weights += "1 0 0 0 ";
    }
    for (const int corner : {0, 1, 3, 0, 3, 2}) _triangles += std::to_string(_numVertices + corner) + " ";
    _numVertices += 4;
  }

  const std::vector<Vector> _bones;
  std::string _vertices, _triangles, _uv, _boneNumbers, _weights;
  int _numVertices = 0;
  int _nextFace = 10;
};

// A butterfly, seen from the front. Its bones: body, left wing, right wing.
Model Butterfly() {
  const Vector hinge{.12, .1, 0};
  Model butterfly({{}, {-hinge.x, hinge.y, 0}, {hinge.x, hinge.y, 0}});
  for (const int side : {-1, 1}) {
    const int bone = side < 0 ? 1 : 2;
    struct Wing {
      double direction, distance, size;
    };
    int layer = 0;
    for (const Wing wing :
         {Wing{-66, 1.15, .75}, Wing{-36, 1.2, .8}, Wing{20, 1.75, 1.1}, Wing{42, 1.85, 1.2}, Wing{64, 1.7, 1.05}}) {
      const double angle = wing.direction * M_PI / 180;
      butterfly.AddFlat(bone,
                        {side * (hinge.x + std::cos(angle) * wing.distance), hinge.y + std::sin(angle) * wing.distance,
                         -.012 * ++layer},
                        side * (wing.direction - 90), wing.size);
    }
  }
  using enum Model::Shows;
  for (const double y : {-.75, -.3, .15}) butterfly.AddFlat(0, {0, y, -.12 - .01 * y}, 0, .42, Back);
  butterfly.AddFlat(0, {0, .72, -.16}, 45, .42, Back);
  for (const int side : {-1, 1}) {
    butterfly.AddFlat(0, {side * .22, 1.2, -.1}, side * -20., .16, Back);
    butterfly.AddFlat(0, {side * .34, 1.46, -.11}, side * -30., .2);
  }
  return butterfly;
}

// A bird, seen from above, with its head at the top. Its bones: body, left wing, left wing tip, right wing, right wing
// tip.
Model Bird() {
  const Vector shoulder{.15, .3, 0}, wrist{1.3, .62, 0};
  Model bird(
      {{}, {-shoulder.x, shoulder.y, 0}, {-wrist.x, wrist.y, 0}, {shoulder.x, shoulder.y, 0}, {wrist.x, wrist.y, 0}});
  for (const int side : {-1, 1}) {
    // Where the feather grows, and by how many degrees it points outward.
    struct Feather {
      double x, y, turn, size;
      bool isOfTip;
    };
    int layer = 7;  // inner feathers lie on top of outer ones
    for (const Feather feather :
         {Feather{.4, .42, 2, .8, false}, Feather{.8, .58, 10, .82, false}, Feather{1.16, .68, 22, .86, false},
          Feather{1.36, .7, 38, .95, true}, Feather{1.46, .72, 55, 1.02, true}, Feather{1.5, .76, 72, 1.05, true}}) {
      const double angle = feather.turn * M_PI / 180, middle = feather.size * .66;
      const int bone = (side < 0 ? 1 : 3) + feather.isOfTip;
      bird.AddFlat(
          bone, {side * (feather.x + std::sin(angle) * middle), feather.y - std::cos(angle) * middle, -.016 * --layer},
          side * feather.turn, feather.size);
    }
  }
  using enum Model::Shows;
  int layer = 0;
  for (const double turn : {-26., 26., 0.}) {
    const double angle = turn * M_PI / 180;
    bird.AddFlat(0, {std::sin(angle) * .75, -.95 - std::cos(angle) * .5, .02 - .012 * ++layer}, turn, .7);
  }
  for (const double y : {-.75, -.25, .25}) bird.AddFlat(0, {0, y, -.16 - .01 * y}, 0, .5, Back);
  bird.AddFlat(0, {0, .74, -.18}, 45, .44, Back);
  bird.AddFlat(0, {0, 1.16, -.17}, 0, .2);
  return bird;
}

}  // namespace

std::vector<std::pair<std::string, std::string>> Models() {
  return {{"Bird", Bird().Finish()}, {"Butterfly", Butterfly().Finish()}};
}
