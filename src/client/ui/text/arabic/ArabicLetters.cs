namespace ArabicTool;

/// <summary>The letters that change their shape, as texts hold them.</summary>
public enum GeneralArabicLetters
{
    Hamza = 0x0621, AlefMadda, AlefHamzaAbove, WawHamza, AlefHamzaBelow, YehHamza, Alef, Beh, TehMarbuta, Teh, Theh, Jeem, Hah, Khah, Dal, Thal, Reh,
    Zain, Seen, Sheen, Sad, Dad, Tah, Zah, Ain, Ghain,
    Feh = 0x0641, Qaf, Kaf, Lam, Meem, Noon, Heh, Waw, AlefMaksura, Yeh,
    Peh = 0x067E, Tcheh = 0x0686, Jeh = 0x0698, Keheh = 0x06A9, Gaf = 0x06AF, FarsiYeh = 0x06CC,
}

/// <summary>The same letters standing alone. The next three characters are the shapes at the end, the beginning and in the middle of a word.</summary>
public enum IsolatedArabicLetters
{
    Hamza = 0xFE80, AlefMadda = 0xFE81, AlefHamzaAbove = 0xFE83, WawHamza = 0xFE85, AlefHamzaBelow = 0xFE87, YehHamza = 0xFE89, Alef = 0xFE8D,
    Beh = 0xFE8F, TehMarbuta = 0xFE93, Teh = 0xFE95, Theh = 0xFE99, Jeem = 0xFE9D, Hah = 0xFEA1, Khah = 0xFEA5, Dal = 0xFEA9, Thal = 0xFEAB,
    Reh = 0xFEAD, Zain = 0xFEAF, Seen = 0xFEB1, Sheen = 0xFEB5, Sad = 0xFEB9, Dad = 0xFEBD, Tah = 0xFEC1, Zah = 0xFEC5, Ain = 0xFEC9, Ghain = 0xFECD,
    Feh = 0xFED1, Qaf = 0xFED5, Kaf = 0xFED9, Lam = 0xFEDD, Meem = 0xFEE1, Noon = 0xFEE5, Heh = 0xFEE9, Waw = 0xFEED, Yeh = 0xFEF1,
    Peh = 0xFB56, Tcheh = 0xFB7A, Jeh = 0xFB8A, Keheh = 0xFB8E, Gaf = 0xFB92, FarsiYeh = 0xFBFC,
    // Its own block has no shapes for the beginning and the middle; these look the same.
    AlefMaksura = FarsiYeh,
}
