/*
 * Replaces each ring of petals by a thing that holds the single petals, and makes the ring a use
 * of that thing. WriteOutFlower turns a flower's short description into a document with such
 * rings, then passes it to WriteOutRings, which also works on things from elsewhere. WriteOut
 * places the petals and gets the colours of each from TurnedColours, since the light stays put
 * while the petals turn.
 */
#include "Rings.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "Colours.h"

namespace {

std::string Print(Colour colour) {
  // Just enough for the sign, six digits and the closing zero, so the parts of a colour must be
  // between 0 and 1.
  char text[8];
  auto part = [](double value) { return unsigned(std::lround(value * 255)); };
  std::snprintf(text, sizeof text, "#%02X%02X%02X", part(colour.red), part(colour.green), part(colour.blue));
  return text;
}

// The colours of the two halves of a folded petal after the petal was turned by some degrees. The light always comes
// from the upper left.
std::string TurnedColours(const std::string& colours, double turn) {
  const Colours plain({}, {});
  const std::string other = Colours::OtherSide(colours);
  if (other.empty()) throw std::runtime_error("a ring needs both sides of its folds: " + colours);
  const Colour lit = plain.Get(colours, 0), shade = plain.Get(other, 0);
  const double angle = turn * std::numbers::pi / 180;
  double towardsLight = .86 * std::cos(angle) + .5 * std::sin(angle);
  // Keeps the two halves apart even where the light falls along the fold. At 120 degrees the value
  // is nearly 0 and becomes .45, so the shares are .725 and .275. At 0 degrees they are .93 and
  // .07, and at 180 they swap.
  towardsLight = std::copysign(std::max(std::abs(towardsLight), .45), towardsLight);
  return Print(Mix(shade, lit, (1 + towardsLight) / 2)) + "/" + Print(Mix(shade, lit, (1 - towardsLight) / 2));
}

// Makes the ring a separate thing, so that all its petals cast a single shadow.
void WriteOut(pugi::xml_node ring, const std::string& name, pugi::xml_node things) {
  pugi::xml_node thing = things.append_child("thing");
  thing.append_attribute("name") = name.c_str();
  const int count = ring.attribute("n").as_int();
  const double length = ring.attribute("k").as_double(1), wide = ring.attribute("wide").as_double(1);
  for (int i = 0; i < count; i++) {
    const double turn = ring.attribute("turn").as_double() + 360. * i / count;
    pugi::xml_node petal = thing.append_child("use");
    petal.append_attribute("t") = ring.attribute("t").value();
    petal.append_attribute("turn") = turn;
    // k times stretch gives the length again: length 2 and wide .5 become k 1 and stretch 2. So
    // wide must not be 0.
    petal.append_attribute("k") = length * wide;
    petal.append_attribute("stretch") = 1 / wide;
    petal.append_attribute("a") = TurnedColours(ring.attribute("a").value(), turn).c_str();
  }
  // The ring is changed in place and so keeps its position among its neighbours. This must come
  // after the loop, which still reads the petal's shape from "t". Attributes that aren't removed,
  // such as "cast", now apply to the ring as a whole.
  ring.set_name("use");
  ring.attribute("t") = name.c_str();
  for (const char* word : {"n", "k", "wide", "turn", "a"}) ring.remove_attribute(word);
}

}  // namespace

void WriteOutRings(pugi::xml_node things) {
  // The loops go over copies of the lists, because WriteOut appends new things to the one being
  // read. The nodes are only handles, so changes still reach the document.
  for (pugi::xml_node& thing : std::vector<pugi::xml_node>(things.begin(), things.end())) {
    int rings = 0;
    for (pugi::xml_node& ring : std::vector<pugi::xml_node>(thing.begin(), thing.end())) {
      if (std::string_view(ring.name()) != "ring") continue;
      // Gives names such as flower-ring0 and flower-ring1. Things need different names, or those
      // of their rings would clash.
      WriteOut(ring, thing.attribute("name").value() + ("-ring" + std::to_string(rings++)), things);
    }
  }
}

pugi::xml_document WriteOutFlower(const pugi::xml_node& flower) {
  pugi::xml_document document;
  pugi::xml_node root = document.append_child("flower");
  root.append_child("colours").append_attribute("leaves") = flower.attribute("leaves").as_string("#5BAF58/#35864A");
  pugi::xml_node thing = root.append_child("thing");
  thing.append_attribute("name") = "flower";

  std::istringstream rings(flower.attribute("rings").value());
  double turn = 0;
  // Rings are separated by commas, and each has five words: shape, count, width, length and
  // colours. An empty attribute gives no rings, but an empty piece between two commas is an error.
  for (std::string words; std::getline(rings, words, ',');) {
    std::istringstream in(words);
    std::string shape, colours;
    int count = 0;
    double wide = 1, length = 1;
    if (!(in >> shape >> count >> wide >> length >> colours))
      throw std::runtime_error("what ring is \"" + words + "\"?");
    pugi::xml_node ring = thing.append_child("ring");
    ring.append_attribute("t") = shape.c_str();
    ring.append_attribute("n") = count;
    ring.append_attribute("wide") = wide;
    ring.append_attribute("k") = length;
    ring.append_attribute("turn") = turn;
    ring.append_attribute("a") = colours.c_str();
    ring.append_attribute("cast") = 2.5;
    // Half a step further, so that the next ring's petals show between these if it has as many.
    // Three rings of 8 start at 0, 22.5 and 45 degrees.
    turn += 180. / count;
  }
  if (const double heart = flower.attribute("heart").as_double(); heart > 0) {
    pugi::xml_node disc = thing.append_child("o");
    disc.append_attribute("r") = heart;
    disc.append_attribute("c") = flower.attribute("eye").as_string("#F7C95A/#DE9F30");
    disc.append_attribute("fold") = 1;
    disc.append_attribute("cast") = 1.5;
  }
  // Comes last, when all rings are in place.
  WriteOutRings(root);
  return document;
}
