using client.data;
using commdef;
using dbc;

namespace tests;

public sealed class ReaderTest
{
    public class Row
    {
        public int number;
        public float part;
        public bool yes;
        public string text = "";
        public SCHOOL school;
        public int[] numbers = [];
        public EssenceEntity[] essences = [];
        public EssenceEntity essence = new();
    }

    const string langs = "file\tfield\nsheet\ttext";

    [Fact]
    public void fills_the_field_of_each_column_whatever_the_machine_speaks()
    {
        Sheets.use(("sheet", """
            number	part	yes	text	school	unknown
            -12	1,234.5	1	a b	3	x
            			b		x
            7	half	true	c	0	x
            """));
        var rows = DBCPraser.parseArray<Row>("sheet");
        Assert.Equal([(-12, 1234.5f, true, "a b", SCHOOL.SCH_WOOD), (0, 0, false, "b", 0), (7, 0, false, "c", SCHOOL.SCH_ALONE)],
            rows.Select(row => (row.number, row.part, row.yes, row.text, row.school)));
    }

    [Fact]
    public void fills_arrays_and_records_from_the_columns_that_are_told()
    {
        Sheets.use(("boot_struct", """
            file	field	keys	values
            sheet	numbers		a,b,7
            sheet	essences	id,count	a,b,c,5
            sheet	essence	id,max	a,c
            sheet	gone	id	a
            """), ("sheet", "a\tb\tc\n1\t2\t3"));
        var row = DBCPraser.parseData<Row>("sheet");
        Assert.Equal([1, 2, 7], row.numbers);
        Assert.Equal([(1, 2), (3, 5)], row.essences.Select(essence => (essence.id, essence.count)));
        Assert.Equal((1, 3), (row.essence.id, row.essence.max));
    }

    [Fact]
    public void shows_the_text_that_a_number_stands_for()
    {
        Sheets.use(("dbc_lang", langs), ("sheet", "number\ttext\n1\t2\n2\t0\n3\t"));
        DBC.langArr = ["one", "two"];
        Assert.Equal(["two", null, null], DBCPraser.parseDict<Row>("sheet", "number").Values.Select(row => row.text));
    }

    [Fact]
    public void keeps_rows_by_their_keys_in_the_order_of_the_file()
    {
        Sheets.use(("sheet", "number\tschool\ttext\n5\t1\ta\n2\t1\tb\n5\t2\tc"));
        Assert.Equal(["c", "b"], DBCPraser.parseDict<int, Row>("sheet", "number").Values.Select(row => row.text));
        Assert.Equal(["a", "c"], DBCPraser.parseDictList<int, Row>("sheet", "number")[5].Select(row => row.text));
        Assert.Equal("b", DBCPraser.parseDictDict<SCHOOL, int, Row>("sheet", "school", "number")[SCHOOL.SCH_WATER][2].text);
    }

    [Fact]
    public void takes_whole_lines_from_a_table_of_one_column()
    {
        Sheets.use(("sheet", "text\na\tb\n\nc"));
        Assert.Equal(["a\tb", "", "c"], DBCPraser.parseArray<string>("sheet"));
        Assert.Empty(DBCPraser.parseArray<string>("missing"));
        Assert.Equal(0, DBCPraser.parseData<Row>("missing").number);
    }

    [Theory]
    [InlineData("number\ttext\n1\t1\nx\t1", "sheet(3): number: \"x\" is not a whole number")]
    [InlineData("number\tyes\n1\n2\t0", "sheet(2): yes: the row has only 1 cells")]
    [InlineData("number\tyes\n1\t0\n", "sheet(3): yes: the last row is empty")]
    [InlineData("number\ttext\n1\t3", "sheet(2): text: there is no text 3")]
    [InlineData("text\tyes\n1\t1", "sheet(1): number: is missing")]
    [InlineData("number\tnumbers\n1\t1", "sheet(2): numbers: needs a line in boot_struct")]
    public void says_where_a_table_is_wrong(string sheet, string message)
    {
        Sheets.use(("dbc_lang", langs), ("sheet", sheet));
        DBC.langArr = ["one", "two"];
        var error = Assert.Throws<TableError>(() => DBCPraser.parseDict<Row>("sheet", "number"));
        Assert.StartsWith(message, error.Message);
    }
}
