#include "services/tournaments/Rivals.h"

#include <algorithm>

#include "engine/base/Random.h"

namespace services {

namespace {

constexpr int FewestRivals = 20, MostRivals = 200;
constexpr std::int64_t Hour = 3600, Day = 24 * Hour;

// As people write them for themselves, in the scripts that the game's fonts have.
constexpr const char* Names[] = {
    "Abena",   "Adaeze",   "Aiko",      "Aino",     "Alejandro", "Amélie",    "Amina",    "Anaïs",   "Andrei",
    "Anh",     "Anneke",   "Antonella", "Ari",      "Arjun",     "Åsa",       "Astrid",   "Aylin",   "Ayşe",
    "Bao",     "Bartek",   "Beatriz",   "Bence",    "Blessing",  "Bogdan",    "Brigid",   "Bruno",   "Çağla",
    "Callum",  "Camila",   "Caoimhe",   "Carlotta", "Chiara",    "Chidi",     "Chloe M.", "Ciarán",  "Clara",
    "Cosmin",  "Dagny",    "Danilo",    "Daria",    "Deepa",     "Diego",     "Dorottya", "Dovilė",  "Dylan",
    "Ebba",    "Eero",     "Efua",      "Eleni",    "Elif",      "Eliška",    "Emeka",    "Emilia",  "Enzo",
    "Esra",    "Ewa",      "Farah",     "Fatou",    "Federico",  "Fergus",    "Fiona",    "Florian", "Folake",
    "Freja",   "Gabriela", "Gareth",    "Gintarė",  "Giulia",    "Goran",     "Grace",    "Greta",   "Guðrún",
    "Gwen",    "Habib",    "Halima",    "Hamza",    "Hannah",    "Haruto",    "Hedda",    "Heikki",  "Hugo",
    "Ibrahim", "Ifeoma",   "Ilse",      "Imani",    "Inês",      "Ingrid",    "Isabela",  "Itzel",   "Ivana",
    "Jaan",    "Jakub",    "Jasper",    "Jelena",   "Jin",       "Joana",     "João",     "Jorge",   "Juno",
    "Kacper",  "Kaito",    "Kalina",    "Karim",    "Katarzyna", "Kavya",     "Keira",    "Kenji",   "Khadija",
    "Klára",   "Kofi",     "Kwame",     "Lars",     "Layla",     "Leilani",   "Leonie",   "Liam",    "Lien",
    "Ligia",   "Linh",     "Ljubica",   "Lorenzo",  "Lucía",     "Łukasz",    "Luna",     "Mads",    "Maëlle",
    "Magda",   "Mairi",    "Makena",    "Malik",    "Marisol",   "Matteo",    "Mehmet",   "Mei",     "Mihai",
    "Mikkel",  "Milena",   "Mira",      "Moana",    "Nadia",     "Naledi",    "Naoko",    "Nara",    "Neha",
    "Niamh",   "Nikola",   "Nomvula",   "Nuno",     "Nurul",     "Oisín",     "Oksana",   "Olamide", "Oliver",
    "Omar",    "Orsolya",  "Ottilie",   "Paolo",    "Parisa",    "Pekka",     "Petra",    "Pilar",   "Priya",
    "Quang",   "Rafael",   "Ragnhild",  "Rania",    "Raúl",      "Reza",      "Rhys",     "Rosa",    "Ruta",
    "Saanvi",  "Saoirse",  "Sefa",      "Selin",    "Siobhán",   "Siyabonga", "Sofia",    "Søren",   "Stefan",
    "Sunita",  "Tamar",    "Tariq",     "Tatiana",  "Teresa",    "Thandiwe",  "Théo",     "Tomás",   "Tuğba",
    "Ulla",    "Uriel",    "Valentina", "Vesna",    "Viktor",    "Wanjiru",   "Wiktoria", "Xiomara", "Yara",
    "Yusuf",   "Zahra",    "Zanele",    "Željko",   "Zofia",     "Zoltán",    "Анна",     "Борис",   "Галина",
    "Дмитро",  "Марія",    "Ольга",     "Светлана", "Тарас",     "Αλέξης",    "Δήμητρα",  "Ελένη",   "Νίκος",
    "ليلى",    "محمد",     "نور",       "يوسف",     "李娜",      "王伟",      "小红",     "陈晨",    "さくら",
    "ハルカ",  "健太",     "美咲",      "민준",     "서연",      "지우",      "하은"};

struct Habits {
    std::int64_t joins;  ///< after the start
    std::int64_t pause;  ///< usually, between two levels
    int zone;            ///< hours ahead of UTC
    float skill;
};

Habits makeHabits(engine::Random& random) {
    // Most play once a day, one in ten more than five times, and hardly anybody from morning to night: with four levels
    // a day a player is among the first ten in one week of four.
    const float eagerness = random.between(0.f, 1.f), squared = eagerness * eagerness;
    const float levelsPerDay = 1 + 11 * squared * squared * squared * squared;
    return {.joins = random.between(0, static_cast<int>(Day)),
            .pause = static_cast<std::int64_t>(16 * Hour / levelsPerDay),
            .zone = random.between(-8, 12),
            .skill = random.between(0.6f, 1.2f)};
}

/// How a level turns out for somebody, as a factor: about as usual, and seldom much better. People's scores spread as
/// much, so the best one of a week is hard to beat, but not out of reach.
float makeLuck(engine::Random& random) {
    constexpr float Spread = 0.25f;
    float luck = 1;
    for (int i = 0; i < 3; ++i) luck += random.between(-Spread, Spread);
    return luck;
}

bool isAsleep(std::int64_t time, int zone) {
    return (time + zone * Hour) % Day < 8 * Hour;
}

}  // namespace

void Standing::add(std::int32_t score, std::int64_t time) {
    if (score > best) best = score, bestTime = time;
    if (score > 0) total += score, totalTime = time;
}

std::vector<Standing> rivalsAt(std::uint64_t seed, int usualScore, std::int64_t start, std::int64_t now) {
    engine::Random random(seed);
    std::vector<const char*> names(std::begin(Names), std::end(Names));
    std::vector<Standing> rivals(random.between(FewestRivals, MostRivals));
    for (std::size_t i = 0; i < rivals.size(); ++i) {
        std::swap(names[i], names[i + random.below(static_cast<std::uint32_t>(names.size() - i))]);
        rivals[i].name = names[i];
        engine::Random own(random.next());  // so that nobody's past depends on how long others have played
        const Habits habits = makeHabits(own);
        for (std::int64_t time = start + habits.joins; time <= now;) {
            if (isAsleep(time, habits.zone)) {
                time += Hour;
                continue;
            }
            const float score = static_cast<float>(usualScore) * habits.skill * makeLuck(own);
            rivals[i].add(std::max(1, static_cast<int>(score + 0.5f)), time);
            time += static_cast<std::int64_t>(static_cast<float>(habits.pause) * own.between(0.4f, 1.6f)) + 60;
        }
    }
    return rivals;
}

}  // namespace services
