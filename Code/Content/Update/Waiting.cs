using System.Collections;

namespace Velquor.Content;

/// <summary>The waits of a sequence of steps.</summary>
internal static class Waiting
{
    /// <summary>A step for each frame until a task has ended; none while blocking, when the thread sleeps instead.</summary>
    public static IEnumerable For(Task task, bool blocking)
    {
        while (!task.IsCompleted)
        {
            if (blocking)
                Thread.Sleep(2);
            else
                yield return null;
        }
    }
}
