namespace Velquor.Practice.Server;

/// <summary>How the creation of a character ended; the number travels.</summary>
internal enum CreationResult : byte
{
    Created = 0,
    NoPlace = 1,
    WrongNation = 2,
    NameTaken = 3,
    SpecialLetter = 5,
    InvalidName = 6,
    UnknownRace = 8,
    InvalidClass = 9,
    PointsLeft = 10,
    InvalidPoints = 11,
    NotSaved = 255,
}
