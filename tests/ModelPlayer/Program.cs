/*
 * Runs one life and prints a block for each Day it yields, so the play itself happens inside the
 * loop. Along the way it adds up gifts and notes days with few or no new tasks for the closing
 * lines. An evening stops before those, and a life kept in a folder stops before the month away.
 */
using System.Diagnostics;
using QuayMeadow.ContentBuilder;
using QuayMeadow.ModelPlayer;

// Prints how far somebody comes who plays three times a day, and what holds them up; with "evening" the same of their first two hours.
// With a number of days and a new folder, ./play --data FOLDER goes on from there.
bool isEvening = args is ["evening"];
// Without arguments 40 days are played; a first argument other than "evening" must be a number, or
// int.Parse throws.
int days = args is [var count, ..] && !isEvening ? int.Parse(count) : 40;
// Exactly two arguments choose the life that is kept. The using also closes it on the early
// returns below.
using var life = args is [_, var folder] ? Life.ToGoOnWith(Checkout.BuildContent(), folder, days) : new Life(Checkout.BuildContent());
long start = Stopwatch.GetTimestamp();
int givenEnergy = 0, givenGems = 0;
List<int> idle = [], narrow = [], stale = [];
HashSet<int> known = [];
foreach (var day in isEvening ? life.PlayOn(120) : life.Play(days))
{
    Console.WriteLine($"{(isEvening ? "minute" : "day")} {day.Number}: level {day.Purse.Level}, {day.Purse.Exp} experience, {day.Purse.Gold} gold; {day.Energy} energy spent, {day.Orders} orders filled");
    Console.WriteLine($"    experience: {Sums(day.Exp)}");
    Console.WriteLine($"    gold: {Sums(day.Gold)}");
    Console.WriteLine($"    extra energy: {Sums(day.Food)}");
    if (day.Outings.Count > 0) Console.WriteLine($"    elsewhere: {Sums(day.Outings)}");
    Console.WriteLine($"    events and presents: {day.GivenEnergy.Values.Sum()} energy ({Sums(day.GivenEnergy)}), {day.GivenGems.Values.Sum()} gems ({Sums(day.GivenGems)})");
    if (day.Tasks.Length < 2) (day.Tasks.Length == 0 ? idle : narrow).Add(day.Number);
    // Count visits all the tasks, so each is remembered; Any would stop at the first new one. A
    // day without tasks counts as stale, too.
    if (day.Tasks.Count(known.Add) == 0) stale.Add(day.Number);
    givenEnergy += day.GivenEnergy.Values.Sum();
    givenGems += day.GivenGems.Values.Sum();
    Console.WriteLine($"    waits for: {Sums(day.Waits)}");
    Console.WriteLine($"    tasks: {string.Join(", ", day.Tasks.Select(Names.Of))}");
}
foreach (string refused in life.Refused) Console.WriteLine($"refused: {refused}");
Console.WriteLine("does not play: the chests of Silas's market and his errands, adverts, friends, the regatta's shop, the Sweet House");
if (isEvening) return;
Console.WriteLine($"events and presents pay {(double)givenEnergy / days:F0} energy and {(double)givenGems / days:F1} gems a day");
Console.WriteLine($"evenings without a task: {List(idle)}; with a single one: {List(narrow)}; with none that was new: {List(stale)}");
// Leaves before StayAway, which would carry the kept life a month past yesterday evening.
if (args.Length == 2) return;
Console.WriteLine($"back after a month away: answered in {life.StayAway(30).TotalMilliseconds:F1} ms");
Console.WriteLine($"{days} days in {Stopwatch.GetElapsedTime(start).TotalSeconds:F0} s");

static string List(List<int> days) => days.Count == 0 ? "none" : string.Join(", ", days);

// Sorts by size without the sign, so that a loss of 500 stands before a gain of 300, and shows at
// most eight.
static string Sums(Dictionary<string, int> all) => string.Join(", ", all.OrderByDescending(static it => Math.Abs(it.Value)).Take(8).Select(static it => $"{it.Key} {it.Value}"));
