/*
 * Gathers the hooks of all diaries in one static list, as words such as "a.update", so that a test
 * can compare a whole course of events with one string. Take empties the list; tests that need a
 * clean start clear it first.
 */
namespace Velquor.Tests.Engine.Objects;

/// <summary>Writes down which of its hooks ran, in one diary for all.</summary>
public class Diary : Component
{
    public static readonly List<string> Lines = [];

    public static string Take()
    {
        var all = string.Join(' ', Lines);
        Lines.Clear();
        return all;
    }

    protected override void OnCreate() => Write("create");
    protected override void OnEnable() => Write("enable");
    protected override void OnStart() => Write("start");
    protected override void OnUpdate() => Write("update");
    protected override void OnLateUpdate() => Write("late");
    protected override void OnDisable() => Write("disable");
    protected override void OnDestroy() => Write("destroy");
    protected override void OnQuit() => Write("quit");

    private void Write(string what) => Lines.Add($"{Entity.Name}.{what}");
}
