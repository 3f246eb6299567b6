#pragma once

#include <cmath>
#include <numbers>

constexpr int kRate = 44100;  // samples in a second

// A second-order filter for one stream of samples. Its kind and pitch can be changed at any time.
class Filter {
 public:
  void LowPass(double pitch) {
    const double side = 1.0 - Tune(pitch, 0.707);
    Set(0.5 * side, side, 0.5 * side);
  }
  void HighPass(double pitch) {
    const double side = 1.0 + Tune(pitch, 0.707);
    Set(0.5 * side, -side, 0.5 * side);
  }
  void BandPass(double pitch, double q) {
    Tune(pitch, q);
    Set(_width, 0.0, -_width);
  }

  double operator()(double in) {
    const double out = _b0 * in + _b1 * _in1 + _b2 * _in2 - _a1 * _out1 - _a2 * _out2;
    _in2 = _in1;
    _in1 = in;
    _out2 = _out1;
    _out1 = out;
    return out;
  }

 private:
  // Sets the filter's values for this pitch. Returns the cosine of the pitch's angle.
  double Tune(double pitch, double q) {
    const double angle = 2.0 * std::numbers::pi * pitch / kRate;
    _width = std::sin(angle) / (2.0 * q);
    _a1 = -2.0 * std::cos(angle) / (1.0 + _width);
    _a2 = (1.0 - _width) / (1.0 + _width);
    return std::cos(angle);
  }
  void Set(double b0, double b1, double b2) {
    _b0 = b0 / (1.0 + _width);
    _b1 = b1 / (1.0 + _width);
    _b2 = b2 / (1.0 + _width);
  }

  double _width = 0.0;
  double _a1 = 0.0, _a2 = 0.0, _b0 = 0.0, _b1 = 0.0, _b2 = 0.0;
  double _in1 = 0.0, _in2 = 0.0, _out1 = 0.0, _out2 = 0.0;
};
