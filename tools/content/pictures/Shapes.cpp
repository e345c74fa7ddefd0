/*
 * Turns a word and a list of numbers into a cairo path, kept as a function that can run later and
 * more than once. MakeShape finds the word in Kinds, checks that there are enough numbers and
 * binds them to the drawing function. The drawing functions index the numbers unchecked, so the
 * least count in Kinds must cover what they read without asking. They add sub-paths and leave
 * filling and stroking to the caller. As y grows downward, angles run clockwise and -Pi / 2 points
 * up.
 */
#include "Shapes.h"

#include <cmath>
#include <map>
#include <stdexcept>

namespace {

constexpr double Pi = 3.14159265358979;

using Numbers = std::vector<double>;

struct Point {
    double x, y;
};

// A unit circle stretched by the matrix. The old matrix comes back once the points are laid down:
// cairo has already transformed them, and a later stroke would otherwise be stretched too. Neither
// radius may be zero, since cairo refuses a scale that can't be undone.
void Oval(cairo_t* pen, double x, double y, double rx, double ry) {
    cairo_matrix_t matrix;
    cairo_get_matrix(pen, &matrix);
    cairo_translate(pen, x, y);
    cairo_scale(pen, rx, ry);
    cairo_new_sub_path(pen);
    cairo_arc(pen, 0, 0, 1, 0, 2 * Pi);
    cairo_close_path(pen);
    cairo_set_matrix(pen, &matrix);
}

void Box(cairo_t* pen, const Numbers& n) {
    const double x = n[0], y = n[1], w = n[2], h = n[3];
    // A fifth of the shorter side unless given, and at most half of it, so that the arcs fit: 100
    // by 40 gets 8, and a given 30 becomes 20.
    const double r = std::min(n.size() > 4 ? n[4] : std::min(w, h) * 0.2, std::min(w, h) / 2);
    cairo_new_sub_path(pen);
    // cairo_arc first draws a line from the current point to its start, so the straight sides come
    // by themselves as long as the corners stay in this order.
    cairo_arc(pen, x + w - r, y + r, r, -Pi / 2, 0);
    cairo_arc(pen, x + w - r, y + h - r, r, 0, Pi / 2);
    cairo_arc(pen, x + r, y + h - r, r, Pi / 2, Pi);
    cairo_arc(pen, x + r, y + r, r, Pi, 3 * Pi / 2);
    cairo_close_path(pen);
}

// A curve through all the points.
void Smooth(cairo_t* pen, const Numbers& n, std::size_t first, bool closed) {
    const int count = static_cast<int>((n.size() - first) / 2);
    const auto at = [&](int i) {
        // A closed curve wraps round, an open one repeats its end points. The lowest index asked
        // for is -1, so adding count once is enough.
        i = closed ? (i + count) % count : std::max(0, std::min(count - 1, i));
        return Point{n[first + 2 * i], n[first + 2 * i + 1]};
    };
    cairo_new_sub_path(pen);
    cairo_move_to(pen, at(0).x, at(0).y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        const Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // A control point is off its end by a sixth of the step between that end's two neighbours,
        // so adjoining pieces share one direction where they meet.
        cairo_curve_to(pen, b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6, c.x - (d.x - b.x) / 6,
                       c.y - (d.y - b.y) / 6, c.x, c.y);
    }
    if (closed) cairo_close_path(pen);
}

// A polygon with soft corners.
void Poly(cairo_t* pen, double radius, const std::vector<Point>& points) {
    const int count = static_cast<int>(points.size());
    const auto toward = [&](Point from, Point to) {
        const double length = std::hypot(to.x - from.x, to.y - from.y);
        // A corner takes at most half of an edge, or the cuts from both ends would cross: radius
        // 10 on an edge of 12 gives a cut of 6. Two equal points give 0 instead of a division by
        // zero.
        const double share = length > 0 ? std::min(radius / length, 0.5) : 0;
        return Point{from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
    };
    cairo_new_sub_path(pen);
    for (int i = 0; i < count; ++i) {
        const Point before = points[(i + count - 1) % count], corner = points[i];
        const Point in = toward(corner, before), out = toward(corner, points[(i + 1) % count]);
        i == 0 ? cairo_move_to(pen, in.x, in.y) : cairo_line_to(pen, in.x, in.y);
        cairo_curve_to(pen, in.x + (corner.x - in.x) * 0.6, in.y + (corner.y - in.y) * 0.6,
                       out.x + (corner.x - out.x) * 0.6, out.y + (corner.y - out.y) * 0.6, out.x,
                       out.y);
    }
    cairo_close_path(pen);
}

void PolyNumbers(cairo_t* pen, const Numbers& n) {
    std::vector<Point> points;
    for (std::size_t i = 1; i + 1 < n.size(); i += 2) points.push_back({n[i], n[i + 1]});
    Poly(pen, n[0], points);
}

// cx cy radius [points] [inner share] [turn]
void Star(cairo_t* pen, const Numbers& n) {
    const int count = n.size() > 3 ? static_cast<int>(n[3]) : 5;
    const double inner = n.size() > 4 ? n[4] : 0.55, turn = n.size() > 5 ? n[5] * Pi / 180 : 0;
    std::vector<Point> points;
    for (int i = 0; i < 2 * count; ++i) {
        // Even points are tips, odd ones lie at the inner share. They are Pi / count apart, 36
        // degrees for 5 tips, and without a turn the first tip points up.
        const double r = n[2] * (i % 2 ? inner : 1), a = turn + Pi * i / count - Pi / 2;
        points.push_back({n[0] + r * std::cos(a), n[1] + r * std::sin(a)});
    }
    Poly(pen, n[2] * 0.28, points);
}

// Goes clockwise from the notch. The offsets on the left mirror those on the right, so a change on
// one side needs its twin on the other.
void Heart(cairo_t* pen, const Numbers& n) {
    const double x = n[0], y = n[1], r = n[2];
    cairo_new_sub_path(pen);
    cairo_move_to(pen, x, y - r * 0.5);
    cairo_curve_to(pen, x + r * 0.25, y - r * 1.05, x + r * 1.12, y - r * 0.95, x + r * 1.02,
                   y - r * 0.15);
    cairo_curve_to(pen, x + r * 0.92, y + r * 0.42, x + r * 0.3, y + r * 0.68, x + r * 0.1,
                   y + r * 0.88);
    cairo_curve_to(pen, x + r * 0.04, y + r * 0.95, x - r * 0.04, y + r * 0.95, x - r * 0.1,
                   y + r * 0.88);
    cairo_curve_to(pen, x - r * 0.3, y + r * 0.68, x - r * 0.92, y + r * 0.42, x - r * 1.02,
                   y - r * 0.15);
    cairo_curve_to(pen, x - r * 1.12, y - r * 0.95, x - r * 0.25, y - r * 1.05, x, y - r * 0.5);
    cairo_close_path(pen);
}

// cx cy radius [petals] [turn]: the petals alone; the middle is another shape.
void Flower(cairo_t* pen, const Numbers& n) {
    const int count = n.size() > 3 ? static_cast<int>(n[3]) : 5;
    const double turn = n.size() > 4 ? n[4] * Pi / 180 : 0;
    // The petals reach exactly to the given radius, as way and petal add up to it: with radius 10,
    // 5 petals have a radius of 3.8 and sit 6.2 from the middle.
    const double petal = n[2] * std::min(0.46, 1.9 / count), way = n[2] - petal;
    Oval(pen, n[0], n[1], way, way);
    for (int i = 0; i < count; ++i) {
        const double a = turn + 2 * Pi * i / count - Pi / 2;
        Oval(pen, n[0] + way * std::cos(a), n[1] + way * std::sin(a), petal, petal);
    }
}

// x y w h [bumps]: a band whose lower edge hangs in round bumps, as awnings, icing and lace do.
void Frill(cairo_t* pen, const Numbers& n) {
    const int count = n.size() > 4 ? static_cast<int>(n[4]) : 6;
    // A band 120 wide and 20 high with 6 bumps has r 10 and drop 10, so the bumps start 10 below
    // the top. A curve goes three quarters of the way to its control points, so the 1.33 below
    // brings it down by almost exactly drop.
    const double r = n[2] / count / 2, drop = std::min(r, n[3] * 0.8), y = n[1] + n[3] - drop;
    cairo_new_sub_path(pen);
    cairo_move_to(pen, n[0], n[1]);
    cairo_line_to(pen, n[0] + n[2], n[1]);
    cairo_line_to(pen, n[0] + n[2], y);
    for (int i = count - 1; i >= 0; --i) {
        const double right = n[0] + 2 * r * (i + 1), left = n[0] + 2 * r * i;
        cairo_curve_to(pen, right, y + drop * 1.33, left, y + drop * 1.33, left, y);
    }
    cairo_close_path(pen);
}

// x y w h: a box with a round top.
void Arch(cairo_t* pen, const Numbers& n) {
    const double r = n[2] / 2;
    cairo_new_sub_path(pen);
    cairo_arc(pen, n[0] + r, n[1] + r, r, Pi, 2 * Pi);
    cairo_line_to(pen, n[0] + n[2], n[1] + n[3]);
    cairo_line_to(pen, n[0], n[1] + n[3]);
    cairo_close_path(pen);
}

// x y w h
void Cloud(cairo_t* pen, const Numbers& n) {
    const double x = n[0], y = n[1], w = n[2], h = n[3];
    Box(pen, {x, y + h * 0.5, w, h * 0.5, h * 0.25});
    Oval(pen, x + w * 0.28, y + h * 0.52, w * 0.2, h * 0.36);
    Oval(pen, x + w * 0.55, y + h * 0.42, w * 0.25, h * 0.42);
    Oval(pen, x + w * 0.79, y + h * 0.62, w * 0.17, h * 0.28);
}

// cx cy radius: the tip is up.
void Drop(cairo_t* pen, const Numbers& n) {
    const double x = n[0], y = n[1], r = n[2];
    cairo_new_sub_path(pen);
    cairo_move_to(pen, x, y - r * 1.5);
    cairo_curve_to(pen, x + r * 0.25, y - r * 0.9, x + r, y - r * 0.5, x + r, y + r * 0.15);
    cairo_curve_to(pen, x + r, y + r * 1.25, x - r, y + r * 1.25, x - r, y + r * 0.15);
    cairo_curve_to(pen, x - r, y - r * 0.5, x - r * 0.25, y - r * 0.9, x, y - r * 1.5);
    cairo_close_path(pen);
}

// cx cy from to count [turn]: a burst of light.
void Rays(cairo_t* pen, const Numbers& n) {
    const double step = 2 * Pi / n[4], turn = n.size() > 5 ? n[5] * Pi / 180 : 0;
    for (int i = 0; i < static_cast<int>(n[4]); ++i) {
        // With 8 rays a step is 45 degrees: half of it is ray, half is gap, and the inner point
        // lies on the ray's middle.
        const double a = turn + i * step, b = a + step / 2, middle = a + step / 4;
        cairo_new_sub_path(pen);
        cairo_move_to(pen, n[0] + n[2] * std::cos(middle), n[1] + n[2] * std::sin(middle));
        cairo_arc(pen, n[0], n[1], n[3], a, b);
        cairo_close_path(pen);
    }
}

struct Kind {
    std::size_t least;  // numbers
    bool stroke;        // the first number is the line's width
    void (*draw)(cairo_t*, const Numbers&);
};

// The drawing functions are plain pointers, so a lambda in this table can't capture anything.
const std::map<std::string, Kind>& Kinds() {
    static const std::map<std::string, Kind> kinds = {
        {"oval",
         {3, false,
          [](cairo_t* pen, const Numbers& n) {
              Oval(pen, n[0], n[1], n[2], n.size() > 3 ? n[3] : n[2]);
          }}},
        {"box", {4, false, Box}},
        {"blob", {6, false, [](cairo_t* pen, const Numbers& n) { Smooth(pen, n, 0, true); }}},
        {"poly", {7, false, PolyNumbers}},
        {"star", {3, false, Star}},
        {"heart", {3, false, Heart}},
        {"flower", {3, false, Flower}},
        {"frill", {4, false, Frill}},
        {"cloud", {4, false, Cloud}},
        {"arch", {4, false, Arch}},
        {"drop", {3, false, Drop}},
        {"rays", {5, false, Rays}},
        // width x y x y ...
        {"line", {5, true, [](cairo_t* pen, const Numbers& n) { Smooth(pen, n, 1, false); }}},
        {"straight",
         {5, true,
          [](cairo_t* pen, const Numbers& n) {
              // With no current point the first cairo_line_to below just moves there; otherwise a
              // line would run in from whatever the path held before.
              cairo_new_sub_path(pen);
              for (std::size_t i = 1; i + 1 < n.size(); i += 2) cairo_line_to(pen, n[i], n[i + 1]);
          }}},
        // width cx cy radius [from to]
        {"arc",
         {4, true,
          [](cairo_t* pen, const Numbers& n) {
              cairo_new_sub_path(pen);
              const bool part = n.size() > 5;
              // cairo adds whole turns until the end lies past the start, so 350 to 10 is a piece
              // of 20 degrees. A start without an end is ignored and gives the full circle.
              cairo_arc(pen, n[1], n[2], n[3], part ? n[4] * Pi / 180 : 0,
                        part ? n[5] * Pi / 180 : 2 * Pi);
              if (!part) cairo_close_path(pen);
          }}},
    };
    return kinds;
}

}  // namespace

bool IsShape(const std::string& word) {
    return Kinds().count(word) > 0;
}

Easel::Path MakeShape(const std::string& word, Numbers numbers, Easel::Paste& paste) {
    const Kind& kind = Kinds().at(word);
    if (numbers.size() < kind.least) throw std::runtime_error(word + " needs more numbers");
    if (kind.stroke) paste.line = numbers[0];
    // The function owns its numbers, so it outlives this call and can run once for every place.
    return [draw = kind.draw, numbers = std::move(numbers)](cairo_t* pen) { draw(pen, numbers); };
}

Easel::Path MakeText(double size, double x, double y, const std::string& text) {
    return [=](cairo_t* pen) {
        // The first byte picks the font for the whole text. In UTF-8, letters outside ASCII begin
        // with a byte of 128 or more; without the cast such a byte would be negative where char is
        // signed.
        const bool latin = static_cast<unsigned char>(text[0]) < 128;
        cairo_select_font_face(pen, latin ? "Quicksand" : "WenQuanYi Micro Hei",
                               CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        cairo_set_font_size(pen, size);
        cairo_text_extents_t extents;
        cairo_text_extents(pen, text.c_str(), &extents);
        // Centres the ink itself: at x 100, with width 40 and bearing 2, the pen starts at 78 and
        // the ink runs from 80 to 120. The baseline depends on the size alone, so texts of one
        // size line up whatever their letters.
        cairo_move_to(pen, x - extents.width / 2 - extents.x_bearing, y + size * 0.35);
        cairo_text_path(pen, text.c_str());
    };
}
