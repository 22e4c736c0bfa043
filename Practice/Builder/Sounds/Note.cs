namespace Velquor.Practice.Builder;

/// <summary>A tone of a melody.</summary>
/// <param name="Start">In beats from the beginning.</param>
/// <param name="Length">In beats.</param>
/// <param name="Pitch">Vibrations a second.</param>
internal readonly record struct Note(double Start, double Length, double Pitch);
